namespace Drayline.LocalBackend.Documents;

sealed class SafeSettings
{
    public int GoldPerWin;
    public int BuyFrom;
}
