/*
 * Represents a failed transfer as a message the player can read before a retry; a full disk is
 * recognised by its status first, even when the answer also carries an error text.
 */
using System.Net;
using Velmora.Engine.Data;
using Texts = Drayline.Core.LocalizationTerms;

namespace AWS;

public sealed class BackendNetworkErrorException(string message) : BackendMessageException(message, needToRethrow: false)
{
    public BackendNetworkErrorException() : this(Texts.Windows_MessageBox.NetworkError) { }

    /// <summary>For a transfer whose failure stands in the log already.</summary>
    public static BackendNetworkErrorException Logged(HttpAnswer answer) => new(answer switch
    {
        { Status: (int)HttpStatusCode.InsufficientStorage } => Texts.Windows_MessageBox.DiskFull,
        { Error: { } error } => Texts.Windows_MessageBox.NetworkErrorWithParameter.Replace("{0}", error),
        _ => Texts.Windows_MessageBox.NetworkError,
    })
    {
        // HandleException passes the opposite of this flag as isLogEnabled, which prevents a
        // second log entry.
        IsLogged = true,
    };
}
