/*
 * Holds the fixed set-up of one race: scene, distance, and for each side a racer, a truck, upgrade
 * numbers for seven components, and stars. The numbers are stored as flat fields, and two
 * dictionary properties gather them for code that looks them up by component. Both properties go
 * through one helper, so the two sides carry the same seven keys.
 */
using Newtonsoft.Json;

namespace Drayline.Config;

/// <summary>A race in which both trucks are given.</summary>
public sealed class TutorialConfigServerData
{
    public string RaceUID = "";
    public string SceneName = "";

    /// <summary>Metres.</summary>
    public float Distance;

    public string PlayerRacer = "";
    public string PlayerTruck = "";
    public string PlayerTruckPrefab = "";
    public int PlayerENGINE;
    public int PlayerTURBO;
    public int PlayerINTAKE;
    public int PlayerNITROUS;
    public int PlayerBODY;
    public int PlayerTYRES;
    public int PlayerTRANSMISSION;
    public int PlayerStars;

    public string OpponentRacer = "";
    public string OpponentTruck = "";
    public string OpponentTruckPrefab = "";
    public int OpponentENGINE;
    public int OpponentTURBO;
    public int OpponentINTAKE;
    public int OpponentNITROUS;
    public int OpponentBODY;
    public int OpponentTYRES;
    public int OpponentTRANSMISSION;
    public int OpponentStars;

    /// <summary>
    /// Built anew from the fields at each read, so changes made to the returned dictionary are
    /// lost. It stays out of the JSON because the flat fields already carry the numbers.
    /// </summary>
    [JsonIgnore]
    public Dictionary<CarComponentTypeEnum, int> PlayerUpgradesData => Upgrades(
        PlayerBODY, PlayerTURBO, PlayerTYRES, PlayerENGINE, PlayerINTAKE, PlayerNITROUS, PlayerTRANSMISSION);

    [JsonIgnore]
    public Dictionary<CarComponentTypeEnum, int> OpponentUpgradesData => Upgrades(
        OpponentBODY, OpponentTURBO, OpponentTYRES, OpponentENGINE, OpponentINTAKE, OpponentNITROUS, OpponentTRANSMISSION);

    /// <summary>
    /// All parameters are ints, so a swapped pair still compiles. The order here differs from that
    /// of the fields above.
    /// </summary>
    static Dictionary<CarComponentTypeEnum, int> Upgrades(
        int body, int turbo, int tyres, int engine, int intake, int nitrous, int transmission) => new()
        {
            [CarComponentTypeEnum.BODY] = body,
            [CarComponentTypeEnum.TURBO] = turbo,
            [CarComponentTypeEnum.TYRES] = tyres,
            [CarComponentTypeEnum.ENGINE] = engine,
            [CarComponentTypeEnum.INTAKE] = intake,
            [CarComponentTypeEnum.NITROUS] = nitrous,
            [CarComponentTypeEnum.TRANSMISSION] = transmission,
        };
}
