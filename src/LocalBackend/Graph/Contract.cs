using GraphQL.Conversion;
using GraphQL.Resolvers;
using GraphQL.Types;
using GraphQL.Utilities;

namespace Drayline.LocalBackend.Graph;

/// <summary>The schema file, brought to life: every root field is answered by the operation of its name.</summary>
static class Contract
{
    public static ISchema Build(IReadOnlyDictionary<string, Operation> operations)
    {
        var schema = new ContractBuilder().Build(ReadSchemaFile());
        foreach (var root in new[] { schema.Query, schema.Mutation! })
        {
            foreach (var field in root.Fields)
            {
                var operation = operations.GetValueOrDefault(field.Name, Closed);
                field.Resolver = new FuncFieldResolver<object>(operation.Invoke);
            }
        }
        foreach (var field in schema.Subscription!.Fields)
            field.StreamResolver = new SourceStreamResolver<object>(NoStream);
        schema.Initialize();
        return schema;
    }

    static object? Closed(GraphQL.IResolveFieldContext field) => throw Refusal.OutOfStep($"{field.FieldDefinition.Name} is not open.");

    static IObservable<object?> NoStream(GraphQL.IResolveFieldContext field) => throw Refusal.OutOfStep("Subscriptions need a websocket.");

    public static string ReadSchemaFile()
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
