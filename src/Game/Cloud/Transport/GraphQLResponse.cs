namespace AWS;

public class GraphQLErrorResponse
{
    public List<GraphQLError>? errors;
}

public sealed class GraphQLResponse<T> : GraphQLErrorResponse
{
    public T? data;
}

/// <summary>Only type and message are looked at; the rest is taken in whatever form it comes.</summary>
public sealed class GraphQLError
{
    public object? path;
    public object? data;
    public string? errorType;
    public object? errorInfo;
    public List<GraphQLErrorLocation>? locations;
    public string? message;
}

public sealed class GraphQLErrorLocation
{
    public int line;
    public int column;
    public string? sourceName;
}
