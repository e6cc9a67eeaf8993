namespace Drayline.MVVM.Models;

/// <summary>Codes that bring a letter with a gift.</summary>
public interface IPromoCodesModel
{
    /// <returns>The letter; none for a code that is wrong or already used. Any other failure throws.</returns>
    Task<ILetter?> RedeemCodeAsync(string code, CancellationToken cancellationToken);
}
