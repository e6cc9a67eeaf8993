/*
 * Plain record of one event's id, races won, start and finish, held by Events.
 */
namespace Drayline.Profiles;

public sealed class ZorereRaduEvent2021
{
    public string EventID = "";
    public int RacesWon;
    public int StartTime;
    public int FinishTime;
}
