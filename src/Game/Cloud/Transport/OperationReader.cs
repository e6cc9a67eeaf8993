using Newtonsoft.Json;

namespace AWS;

/// <summary>
/// Gives the operation's member of an answer the name "data", so that every operation can be read into one envelope. Reads
/// along instead of building a tree: a login is large.
/// </summary>
sealed class OperationReader(TextReader text, string operation) : JsonTextReader(text)
{
    const int DepthOfOperations = 2;

    bool _isAtOperation;

    /// <summary>How the operation's value begins; none while it has not come.</summary>
    public JsonToken Answer { get; private set; }

    public override bool Read()
    {
        var hasMore = base.Read();
        if (_isAtOperation)
            Answer = TokenType;
        _isAtOperation = TokenType == JsonToken.PropertyName && Depth == DepthOfOperations && (string?)Value == operation
            && Path.StartsWith("data.", StringComparison.Ordinal);
        if (_isAtOperation)
            SetToken(JsonToken.PropertyName, "data");
        return hasMore;
    }
}
