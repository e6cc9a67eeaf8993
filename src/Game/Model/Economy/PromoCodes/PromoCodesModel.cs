/*
 * Redeems a code at the backend, then finds its letter by UID in the mailbox, which must hold it
 * by the time the answer is back.
 */
using Drayline.Server;

namespace Drayline.MVVM.Models;

/// <inheritdoc/>
public sealed class PromoCodesModel(IMailModel mail) : IPromoCodesModel
{
    public async Task<ILetter?> RedeemCodeAsync(string code, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        var response = await Backend.RedeemCode(code);
        // Cancelling at this point withholds the letter but does not undo the redemption.
        cancellationToken.ThrowIfCancellationRequested();
        if (response is null)
            return null;
        return mail.Letters.FirstOrDefault(letter => letter.UID == response.Message?.MBMUID)
            ?? throw new InvalidOperationException("The code was accepted, but its letter is not in the mailbox.");
    }
}
