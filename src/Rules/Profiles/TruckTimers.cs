/*
 * Holds one arrival stamp for the truck itself and one for each upgradable component. The indexer
 * maps a component to its field, so callers can loop over components without naming fields.
 * TruckDelivery lies outside the indexer and is read directly, as OwnedTrucks.IsHere does.
 */
using Drayline.Config;

namespace Drayline.Profiles;

/// <summary>Unix seconds at which something arrives; 0 when nothing is on its way.</summary>
public sealed class TruckTimers
{
    public int TruckDelivery;
    public int ENGINE;
    public int TURBO;
    public int INTAKE;
    public int NITROUS;
    public int BODY;
    public int TYRES;
    public int TRANSMISSION;

    /// <summary>The stamp of a component's upgrade.</summary>
    public int this[CarComponentTypeEnum component]
    {
        // A component without a field, such as INVALID, reads as 0, the same as nothing on its
        // way, so readers need no check first.
        get => component switch
        {
            CarComponentTypeEnum.ENGINE => ENGINE,
            CarComponentTypeEnum.TURBO => TURBO,
            CarComponentTypeEnum.INTAKE => INTAKE,
            CarComponentTypeEnum.NITROUS => NITROUS,
            CarComponentTypeEnum.BODY => BODY,
            CarComponentTypeEnum.TYRES => TYRES,
            CarComponentTypeEnum.TRANSMISSION => TRANSMISSION,
            _ => 0,
        };
        set
        {
            switch (component)
            {
                case CarComponentTypeEnum.ENGINE: ENGINE = value; break;
                case CarComponentTypeEnum.TURBO: TURBO = value; break;
                case CarComponentTypeEnum.INTAKE: INTAKE = value; break;
                case CarComponentTypeEnum.NITROUS: NITROUS = value; break;
                case CarComponentTypeEnum.BODY: BODY = value; break;
                case CarComponentTypeEnum.TYRES: TYRES = value; break;
                case CarComponentTypeEnum.TRANSMISSION: TRANSMISSION = value; break;
                // Writing is stricter than reading: a stamp with no field to hold it would
                // otherwise be lost without a sign.
                default: throw new ArgumentOutOfRangeException(nameof(component), component, "This component is never delivered");
            }
        }
    }
}
