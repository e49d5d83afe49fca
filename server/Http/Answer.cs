namespace Ostrevalde.Server.Http;

/// <summary>What goes back to the client. The status must be exactly the one the client expects of the route.</summary>
sealed record Answer(int Status, byte[] Body, string Type = "application/json")
{
    public static readonly Answer Done = new(204, []);

    public static Answer Ok(object value) => new(200, Json.Write(value));

    public static Answer Bytes(byte[] message) => new(200, message, "application/x-protobuf");

    // The client reads the error only when it is a text that itself holds JSON.
    public static Answer Refused(Refusal refusal) =>
        new(refusal.Status,
            Json.Write(new
            {
                error = System.Text.Encoding.UTF8.GetString(
                    Json.Write(new { name = refusal.Name, substring = refusal.Message }))
            }));
}
