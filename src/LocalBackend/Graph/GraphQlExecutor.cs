using Drayline.LocalBackend.Identity;
using GraphQL;
using GraphQL.Execution;
using GraphQL.Types;
using GraphQLParser;
using GraphQLParser.AST;
using GraphQLParser.Exceptions;
using R3;

namespace Drayline.LocalBackend.Graph;

/// <summary>Carries out GraphQL requests, one after the other, each as a whole or not at all.</summary>
sealed class GraphQlExecutor(BackendServices services, ISchema schema)
{
    // The deepest selection of a client has 9 levels, and no client asks for more than two root fields at once.
    const int MaxDepth = 32;
    const int MaxRootFields = 2;

    // The longest request of a client, a whole stock of parts, has about 1500.
    const int MaxWords = 4000;

    readonly DocumentExecuter executer = new();
    readonly ResponseCache responses = new(services.Store);

    public static GraphQLDocument Read(string text)
    {
        GraphQLDocument document;
        try
        {
            CheckWords(text);
            document = Parser.Parse(text, new ParserOptions { Ignore = IgnoreOptions.All, MaxDepth = MaxDepth });
        }
        catch (Exception problem) when (problem is GraphQLParserException or FormatException)
        {
            throw Refusal.Malformed("The request is no GraphQL text.");
        }
        if (document.Definitions is not [GraphQLOperationDefinition { SelectionSet: { Selections.Count: <= MaxRootFields } selection }])
            throw Refusal.Malformed("The request must be one small operation.");
        CheckSelection(selection);
        return document;
    }

    /// <summary>Before a tree is built: the library checks variables and directives in a time that grows with their square.</summary>
    static void CheckWords(string text)
    {
        var word = Lexer.Lex(text);
        for (var count = 0; word.Kind != TokenKind.EOF; count++, word = Lexer.Lex(text, word.End))
        {
            if (count == MaxWords || word.Kind is TokenKind.DOLLAR or TokenKind.AT)
                throw Refusal.Malformed("The request is too long, or has variables or directives.");
        }
    }

    /// <summary>
    /// No client asks for a field twice, for the schema, in fragments, or by other names than at the top. Without these,
    /// checking a request and answering it takes no longer than reading it.
    /// </summary>
    static void CheckSelection(GraphQLSelectionSet selection, bool isTop = true)
    {
        var names = new HashSet<ROM>(selection.Selections.Count);
        foreach (var node in selection.Selections)
        {
            if (node is not GraphQLField field || (field.Alias is not null && !isTop) || field.Name.Value.Span.StartsWith("__")
                || !names.Add((field.Alias?.Name ?? field.Name).Value))
                throw Refusal.Malformed("The request asks for something twice, or for what no client needs.");
            if (field.SelectionSet is { } inner)
                CheckSelection(inner, isTop: false);
        }
    }

    /// <param name="requestId">The same for all attempts of one call: it is carried out once and answered as often as it is asked.</param>
    public async Task<byte[]> Execute(Caller caller, GraphQLDocument document, string? requestId)
    {
        var operation = (GraphQLOperationDefinition)document.Definitions[0];
        if (operation.Operation == OperationType.Subscription)
            throw Refusal.Malformed("Subscriptions need a websocket.");
        var changes = operation.Operation == OperationType.Mutation;
        // A second login does no harm, and its answer is by far the longest.
        if (operation.SelectionSet.Selections is [GraphQLField { Name.Value: var name }] && name == "profile_login")
            requestId = null;
        await services.StoreLock.WaitAsync();
        try
        {
            if (changes && requestId is not null && responses.Find(caller.Identity, requestId) is { } known)
                return known;
            var context = new RequestContext(services, caller);
            var answer = await services.Store.InTransaction(async () =>
            {
                var answer = await Resolve(document, context);
                if (changes)
                    context.Save();
                if (changes && requestId is not null)
                    responses.Keep(caller.Identity, requestId, answer, context.Time);
                return answer;
            });
            if (changes && !context.IsRacing)
                services.SavedGame.RenewCopy();
            return answer;
        }
        finally
        {
            services.StoreLock.Release();
        }
    }

    /// <summary>Carries out a request of a made-up player and keeps nothing of it, so that the first real one finds its code compiled.</summary>
    public async Task WarmUp(string text)
    {
        var context = new RequestContext(services, new Caller("warm-up", IsGuest: false));
        await services.StoreLock.WaitAsync();
        try
        {
            await services.Store.DryRun(async () =>
            {
                await Resolve(Read(text), context);
                context.Save();
            });
        }
        finally
        {
            services.StoreLock.Release();
        }
    }

    /// <summary>An answer for each event that the subscription asks for.</summary>
    public async Task<IObservable<byte[]>> Subscribe(GraphQLDocument document)
    {
        if (document.Definitions[0] is not GraphQLOperationDefinition { Operation: OperationType.Subscription })
            throw Refusal.Malformed("Only subscriptions are answered here.");
        var result = await executer.ExecuteAsync(new ExecutionOptions
        {
            Schema = schema,
            Document = document,
            UserContext = new Dictionary<string, object?> { [SchemaFactory.SubscriptionsKey] = services.Subscriptions },
        });
        return result.Streams?.Values.FirstOrDefault() is { } stream
            ? stream.ToObservable().Select(answer => ResponseWriter.Data((ExecutionNode)answer.Data!)).AsSystemObservable()
            : throw Refusal.Malformed(result.Errors?[0].Message ?? "There is no such subscription.");
    }

    async Task<byte[]> Resolve(GraphQLDocument document, RequestContext context)
    {
        var result = await executer.ExecuteAsync(new ExecutionOptions
        {
            Schema = schema,
            Document = document,
            UserContext = new Dictionary<string, object?> { [SchemaFactory.ContextKey] = context },
            ThrowOnUnhandledException = true,
        });
        if (result.Errors is [var first, ..])
            throw Refusal.Malformed(first.Message);
        return ResponseWriter.Data((ExecutionNode)result.Data!);
    }
}
