# Installs what the game needs from the system, or says how to. Sourced by the scripts that build.

missing=()
has_library() { /sbin/ldconfig -p | grep -q "$1"; }
has_file() { compgen -G "$1" >/dev/null; }

if [ "$(uname)" = Linux ]; then
    has_library libEGL.so.1 || missing+=(libegl1)
    has_library libOpenGL.so.0 || missing+=(libopengl0)
    has_library libEGL_nvidia || has_file "/usr/lib/*/dri/*.so" || missing+=(libgl1-mesa-dri)
fi
command -v npm >/dev/null || missing+=(npm)

if [ ${#missing[@]} -gt 0 ]; then
    install="apt-get install -y --no-install-recommends ${missing[*]}"
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        echo "Installing ${missing[*]}" >&2
        { apt-get update -q && $install; } >/dev/null || echo "That failed: $install" >&2
    else
        echo "The game needs ${missing[*]}: sudo $install" >&2
    fi
fi

# A newcomer sees the game's own words, not those of the tools.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1

if ! dotnet --list-sdks 2>/dev/null | grep -q '^10\.'; then
    echo "The game is built with the .NET SDK 10, which is not installed: https://dotnet.microsoft.com/download" >&2
    exit 1
fi
