namespace Drayline.Config;

[Serializable]
public sealed class QualitySettingsGroupsInfo
{
    /// <summary>The first group that lists the device wins; a desktop takes the first of all.</summary>
    public QualitySettingsGroupInfo[] QualitySettingsGroups = [new()];

    public QualitySettingsGroupsInfo Clone()
    {
        var copy = new QualitySettingsGroupsInfo();
        copy.AssignFrom(this);
        return copy;
    }

    public void AssignFrom(QualitySettingsGroupsInfo other) =>
        QualitySettingsGroups = [.. (other.QualitySettingsGroups ?? []).Select(group => group.Clone())];
}
