/*
 * Tells menu music from race music; an unset value is Menu.
 */
namespace Drayline.Config;

public enum MusicsEnum
{
    Menu,
    Race,
}
