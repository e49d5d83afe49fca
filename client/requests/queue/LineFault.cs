using System.Net.Sockets;
using System.Security.Authentication;
using System.Text.RegularExpressions;

namespace Ostrevalde.RequestHandler;

/// <summary>Why nobody has answered.</summary>
static partial class LineFault
{
    extension(Exception fault)
    {
        /// <summary>In the words of whoever found out: others only say that something inside of them went wrong.</summary>
        public string Cause => fault.InnerException is null or SocketException
            ? ProxyPassword().Replace(fault.Message, "") : fault.InnerException.Cause;

        /// <summary>Somebody has answered, but can't prove that he is the server.</summary>
        public bool IsDistrust => fault is AuthenticationException || fault.InnerException is { IsDistrust: true };
    }

    // It stands in the proxy's address, and everybody may read the log.
    [GeneratedRegex("(?<=://)[^/]*@")]
    private static partial Regex ProxyPassword();
}
