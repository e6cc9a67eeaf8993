/*
 * Maps each kind of festival truck to the translation key that ZorereRaduModel turns into the
 * truck's displayed name.
 */
namespace Drayline.MVVM.Models.FestivalEvent;

public static class CarsTypeExtensions
{
    public static string ToTerm(this CarsType kind) => kind switch
    {
        CarsType.Military => "Windows/Trucks/Military",
        CarsType.Retro => "Windows/Trucks/Retro",
        CarsType.Cabover => "Windows/Trucks/Cabover",
        CarsType.Firetruck => "Windows/Trucks/Firetruck",
        _ => "",
    };
}
