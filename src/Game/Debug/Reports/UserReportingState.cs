/*
 * The steps of a report, in the order in which UserReporting goes through them before it returns
 * to Idle.
 */
namespace Drayline.Debugging;

public enum UserReportingState { Idle, CreatingUserReport, ShowingForm, SubmittingForm }
