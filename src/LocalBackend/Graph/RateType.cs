using System.Globalization;
using GraphQL.Types;
using GraphQLParser.AST;

namespace Drayline.LocalBackend.Graph;

/// <summary>A frame rate as a client measured it: a race is paid even when the measurement is no number.</summary>
sealed class RateType : ScalarGraphType
{
    public RateType() => Name = "Rate";

    public override bool CanParseLiteral(GraphQLValue value) => true;

    public override object ParseLiteral(GraphQLValue value) => value switch
    {
        GraphQLIntValue whole => Read(whole.Value.ToString()),
        GraphQLFloatValue real => Read(real.Value.ToString()),
        _ => 0d,
    };

    public override bool CanParseValue(object? value) => true;

    public override object ParseValue(object? value) => value is double rate ? rate : 0d;

    static double Read(string digits) =>
        double.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out var rate) && double.IsFinite(rate) ? rate : 0;
}
