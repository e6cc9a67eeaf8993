using GraphQL;
using GraphQL.Execution;
using GraphQL.Types;
using GraphQLParser;
using GraphQLParser.AST;
using GraphQLParser.Exceptions;

namespace Drayline.LocalBackend.Graph;

/// <summary>Reads one GraphQL text, carries it out and writes the answer.</summary>
sealed class GraphQlDesk(ISchema schema)
{
    // The deepest selection of a client has 9 levels, and no client asks for more than two root fields at once.
    const int MaxDepth = 32;
    const int MaxRootFields = 2;

    readonly DocumentExecuter executer = new();

    public static GraphQLDocument Read(string text)
    {
        GraphQLDocument document;
        try
        {
            document = Parser.Parse(text, new ParserOptions { Ignore = IgnoreOptions.All, MaxDepth = MaxDepth });
        }
        catch (Exception problem) when (problem is GraphQLParserException or FormatException)
        {
            throw Refusal.Malformed("The request is no GraphQL text.");
        }
        // Without fragments an answer is no larger than the request allows for.
        if (document.Definitions is not [GraphQLOperationDefinition { SelectionSet.Selections.Count: <= MaxRootFields }])
            throw Refusal.Malformed("The request must be one operation without fragments.");
        return document;
    }

    public async Task<byte[]> Answer(GraphQLDocument document, IDictionary<string, object?> userContext)
    {
        var result = await executer.ExecuteAsync(new ExecutionOptions
        {
            Schema = schema,
            Document = document,
            UserContext = userContext,
            ThrowOnUnhandledException = true,
        });
        if (result.Errors is [var first, ..])
            throw first.InnerException as Refusal ?? Refusal.Malformed(first.Message);
        return AnswerWriter.Data((ExecutionNode)result.Data!);
    }
}
