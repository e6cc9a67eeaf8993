/*
 * Turns the embedded schema text into an executable schema. Build gives each query and mutation
 * field an operation and each subscription field a stream, initializes the schema, and then lets
 * MemberResolver read the fields of the other object types. At request time the resolvers take the
 * Visit or the News from the user context, so whoever executes a document must put it there under
 * VisitKey or NewsKey.
 */
using GraphQL;
using GraphQL.Conversion;
using GraphQL.Resolvers;
using GraphQL.Types;
using GraphQL.Utilities;

namespace Drayline.LocalBackend.Graph;

/// <summary>The schema file, brought to life: every root field is answered by the operation of its name.</summary>
static class Contract
{
    public const string VisitKey = "visit";
    public const string NewsKey = "news";

    public static ISchema Build(IReadOnlyDictionary<string, Operation> operations)
    {
        var schema = new ContractBuilder().Build(ReadSchemaFile());
        foreach (var field in schema.Query.Fields.Concat(schema.Mutation!.Fields))
        {
            // A root field without an operation stops the build, so the gap shows before a request
            // is answered. An operation without a field goes unnoticed.
            var operation = operations.GetValueOrDefault(field.Name)
                ?? throw new InvalidOperationException($"The schema names {field.Name}, but no desk carries it out.");
            field.Resolver = new FuncFieldResolver<object>(context => CarryOut(operation, context));
        }
        foreach (var field in schema.Subscription!.Fields)
        {
            field.StreamResolver = new SourceStreamResolver<object>(context => ((News)context.UserContext[NewsKey]!).Of(field.Name));
            // The stream's event is itself the source from which the selected fields are read.
            field.Resolver = new FuncFieldResolver<object>(context => context.Source);
        }
        // This must come before the loop below, because MemberResolver looks at ResolvedType in
        // its constructor to tell number fields from name fields.
        schema.Initialize();
        foreach (var record in schema.AllTypes.OfType<IObjectGraphType>().Where(type => !IsRoot(schema, type) && !type.Name.StartsWith("__", StringComparison.Ordinal)))
        {
            foreach (var field in record.Fields)
                field.Resolver = new MemberResolver(field);
        }
        return schema;
    }

    /// <summary>
    /// Compares by reference. Root types are left out so that MemberResolver does not replace the
    /// resolvers set above.
    /// </summary>
    static bool IsRoot(ISchema schema, IObjectGraphType type) => type == schema.Query || type == schema.Mutation || type == schema.Subscription;

    static object? CarryOut(Operation operation, IResolveFieldContext context)
    {
        var visit = (Visit)context.UserContext[VisitKey]!;
        var ask = ReadArguments(context);
        // Whoever signed is the player; the named profile can only agree with that.
        if (ask.Has("ID") && ask.Text("ID") != visit.Profile.ID)
            throw Refusal.OutOfStep("the profile belongs to somebody else");
        return operation(visit, ask);
    }

    /// <summary>
    /// Unwraps each argument to its bare value; a field without arguments gives an empty set, not
    /// null.
    /// </summary>
    static Arguments ReadArguments(IResolveFieldContext context) =>
        new(context.Arguments?.ToDictionary(argument => argument.Key, argument => argument.Value.Value) ?? []);

    static string ReadSchemaFile()
    {
        using var file = typeof(Contract).Assembly.GetManifestResourceStream("schema.graphql")!;
        return new StreamReader(file).ReadToEnd();
    }

    sealed class ContractBuilder : SchemaBuilder
    {
        protected override Schema CreateSchema()
        {
            // The library would otherwise rename every field to camel case.
            var schema = new Schema { NameConverter = DefaultNameConverter.Instance };
            schema.RegisterType(new RateType());
            return schema;
        }
    }
}
