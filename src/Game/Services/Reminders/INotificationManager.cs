/*
 * Marks the reminder manager as a service, adding no members.
 */
using Velmora.Services;

namespace Drayline.Notifications;

public interface INotificationManager : IService;
