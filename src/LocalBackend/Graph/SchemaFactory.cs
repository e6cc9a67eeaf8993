/*
 * Builds the schema that GraphQlExecutor runs. Root fields are tied to operations by name,
 * subscription fields to streams, and after initialization the fields of the remaining object
 * types to MemberResolver. For each root field of a query or mutation, Resolve takes the
 * RequestContext from the user context, checks the caller and only then runs the operation.
 */
using GraphQL;
using GraphQL.Conversion;
using GraphQL.Resolvers;
using GraphQL.Types;
using GraphQL.Utilities;

namespace Drayline.LocalBackend.Graph;

/// <summary>The schema file, brought to life: every root field is answered by the operation of its name.</summary>
static class SchemaFactory
{
    /// <summary>
    /// GraphQlExecutor puts a RequestContext under this key for queries and mutations, and the
    /// Subscriptions under the other key for subscriptions. Each resolver finds only the one meant
    /// for its kind of request.
    /// </summary>
    public const string ContextKey = "request";
    public const string SubscriptionsKey = "subscriptions";

    public static ISchema Build(IReadOnlyDictionary<string, Operation> operations)
    {
        var schema = new NamePreservingBuilder().Build(ReadSchemaFile());
        foreach (var field in schema.Query.Fields.Concat(schema.Mutation!.Fields))
        {
            // Checked while building, so a schema field that lacks an operation fails here and not
            // at its first request.
            var operation = operations.GetValueOrDefault(field.Name)
                ?? throw new InvalidOperationException($"The schema names {field.Name}, but it has no resolver.");
            field.Resolver = new FuncFieldResolver<object>(call => Resolve(operation, call));
        }
        foreach (var field in schema.Subscription!.Fields)
        {
            // The field's name selects what is listened to, and each event then becomes the source
            // that its selection is read from.
            field.StreamResolver = new SourceStreamResolver<object>(call => ((Subscriptions)call.UserContext[SubscriptionsKey]!).Listen(field.Name));
            field.Resolver = new FuncFieldResolver<object>(call => call.Source);
        }
        schema.Initialize();
        // Initialization has to be done by now, as MemberResolver reads ResolvedType when it is
        // made. Root types keep their resolvers from above, and types beginning with two
        // underscores keep the library's.
        foreach (var record in schema.AllTypes.OfType<IObjectGraphType>().Where(type => !IsRoot(schema, type) && !type.Name.StartsWith("__", StringComparison.Ordinal)))
        {
            foreach (var field in record.Fields)
                field.Resolver = new MemberResolver(field);
        }
        return schema;
    }

    static bool IsRoot(ISchema schema, IObjectGraphType type) => type == schema.Query || type == schema.Mutation || type == schema.Subscription;

    /// <summary>
    /// The guest check comes first, so a guest is refused before Profile is read: for profile_login
    /// a guest gets a refusal, for auth the call goes on. A request without ID, or with a null one,
    /// skips the comparison.
    /// </summary>
    static object? Resolve(Operation operation, IResolveFieldContext call)
    {
        var context = (RequestContext)call.UserContext[ContextKey]!;
        var args = ReadArguments(call);
        // Anybody who finds the port is a guest.
        if (context.Caller.IsGuest && call.FieldDefinition.Name != "auth")
            throw Refusal.OutOfStep("an installation can only sign in");
        // Whoever signed is the player; the named profile can only agree with that.
        if (args.Has("ID") && args.Text("ID") != context.Profile.ID)
            throw Refusal.OutOfStep("the profile belongs to somebody else");
        return operation(context, args);
    }

    static Arguments ReadArguments(IResolveFieldContext call) =>
        new(call.Arguments?.ToDictionary(argument => argument.Key, argument => argument.Value.Value) ?? []);

    static string ReadSchemaFile()
    {
        // The name must match the embedded resource exactly; otherwise the stream is null and the
        // reader's constructor throws.
        using var file = typeof(SchemaFactory).Assembly.GetManifestResourceStream("schema.graphql")!;
        return new StreamReader(file).ReadToEnd();
    }

    sealed class NamePreservingBuilder : SchemaBuilder
    {
        protected override Schema CreateSchema()
        {
            // The library would otherwise rename every field to camel case.
            var schema = new Schema { NameConverter = DefaultNameConverter.Instance };
            // Registers the type whose parsing turns a rate that is no finite number into 0
            // instead of refusing the request.
            schema.RegisterType(new RateType());
            return schema;
        }
    }
}
