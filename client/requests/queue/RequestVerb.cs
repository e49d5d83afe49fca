namespace Ostrevalde.RequestHandler;

public static class RequestVerb
{
    public const string GET = nameof(GET), POST = nameof(POST), PATCH = nameof(PATCH), HEAD = nameof(HEAD),
        DELETE = nameof(DELETE), PUT = nameof(PUT);
}
