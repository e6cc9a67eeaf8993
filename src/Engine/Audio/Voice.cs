namespace Velmora.Engine.Audio;

/// <summary>
/// One clip on its way through the mixer. Wanted volumes and the pitch may be written at any time, the rest only under the
/// mixer's lock.
/// </summary>
sealed class Voice(AudioClip clip, AudioBus bus, bool isLooped, double startSeconds)
{
    // Below this nothing is heard, so the voice can end without a click.
    const float Silence = 1e-4f;

    // How much of the way to a new volume is gone in one piece of the mixer: about 4 ms for most of it.
    const float Approach = 0.4f;

    // Pieces after which a pause has silenced everything. Whether it was heard or not, each sound goes on for so long, as those of an
    // engine must not drift apart.
    const int FadeOut = 20;

    float left, right;
    int piecesOfPause;
    double step = -1;

    // Seconds. Of a long piece only the beginning must be decoded before it starts.
    const double HeadStart = 1;

    public readonly AudioClip Clip = clip;
    readonly DecodedSound sound = clip.Decode();
    public readonly AudioBus Bus = bus;
    public bool IsLooped = isLooped;
    public double Frame = startSeconds * clip.SampleRate;
    public float WantedLeft, WantedRight, Pitch = 1;

    /// <summary>Started in the same frame as others: they begin together, once all of them are decoded.</summary>
    public List<Voice>? StartsWith;

    /// <summary>It begins where this one is in its turn.</summary>
    public Voice? InStepWith;

    /// <summary>Fades out and then stands or goes.</summary>
    public bool IsPausing, IsStopping;
    public bool HasEnded;

    public bool StandsStill => IsPausing && (step < 0 || piecesOfPause >= FadeOut);
    public bool IsSilent => left < Silence && right < Silence;
    bool IsLeaving => IsPausing || IsStopping;

    /// <summary>Asks for what it will play next, and tells whether enough of that is there.</summary>
    public bool GetReady()
    {
        sound.Follow((int)Frame);
        return sound.Frames >= Math.Min(Clip.Frames, Frame + HeadStart * Clip.SampleRate);
    }

    public void FallIntoStep()
    {
        if (InStepWith is { Clip.Turns: > 0 } other && Clip.Turns > 0)
            Frame = other.Frame / other.Clip.Frames * other.Clip.Turns % 1 / Clip.Turns * Clip.Frames;
        InStepWith = null;
    }

    public void WaitUntilReady()
    {
        while (!GetReady() || !sound.Decoding.IsCompleted)
            sound.Decoding.Wait();
    }

    /// <summary>Adds a piece of the sound to the output.</summary>
    public void Mix(Span<float> output, float busGain, float busPitch, int outputRate)
    {
        var frames = output.Length / 2;
        piecesOfPause = IsPausing ? piecesOfPause + 1 : 0;
        var target = (double)Pitch * busPitch * Clip.SampleRate / outputRate;
        if (step < 0)
            step = target;
        var isNew = left == 0 && right == 0;
        var toLeft = IsLeaving ? 0 : WantedLeft * busGain;
        var toRight = IsLeaving ? 0 : WantedRight * busGain;
        // A beginning keeps its bite: it is at its volume within the first piece.
        var nextLeft = isNew ? toLeft : left + (toLeft - left) * Approach;
        var nextRight = isNew ? toRight : right + (toRight - right) * Approach;
        var nextStep = step + (target - step) * Approach;
        var (leftSlope, rightSlope, stepSlope) = ((nextLeft - left) / frames, (nextRight - right) / frames, (nextStep - step) / frames);

        if (left + right + nextLeft + nextRight < Silence)
        {
            // Exactly as far as if it were heard: the two sounds of an engine must not drift apart.
            Skip(frames * step + stepSlope * frames * (frames + 1) / 2);
            (left, right, step) = (nextLeft, nextRight, nextStep);
            return;
        }

        var samples = sound.Samples;
        var decoded = sound.Frames;
        var isStereo = Clip.Channels == 2;
        for (var i = 0; i < output.Length; i += 2)
        {
            var at = (int)Frame;
            if (at >= decoded && decoded < Clip.Frames)
                break;
            var part = (float)(Frame - at);
            float l, r;
            if (isStereo)
            {
                l = Sample(samples, at, 0, part);
                r = Sample(samples, at, 1, part);
            }
            else
                l = r = Sample(samples, at, 0, part);
            left += leftSlope;
            right += rightSlope;
            step += stepSlope;
            output[i] += l * left;
            output[i + 1] += r * right;
            Frame += step;
            if (Frame >= Clip.Frames && !Wrap())
                return;
        }
        (left, right, step) = (nextLeft, nextRight, nextStep);
    }

    /// <summary>Goes on without being heard.</summary>
    public void Skip(double frames)
    {
        Frame += frames;
        if (Frame >= Clip.Frames)
            Wrap();
    }

    bool Wrap()
    {
        if (IsLooped && Clip.Frames > 0)
        {
            Frame %= Clip.Frames;
            return true;
        }
        HasEnded = true;
        return false;
    }

    /// <summary>A smooth line through four neighbouring samples: an engine is heard at twice its pitch.</summary>
    float Sample(ReadOnlySpan<short> samples, int at, int channel, float part)
    {
        const float scale = 1f / short.MaxValue;
        float b = At(samples, at, channel);
        if (part == 0)
            return b * scale;
        float a = At(samples, at - 1, channel), c = At(samples, at + 1, channel), d = At(samples, at + 2, channel);
        return (b + 0.5f * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)))) * scale;
    }

    short At(ReadOnlySpan<short> samples, int frame, int channel)
    {
        if ((uint)frame >= (uint)Clip.Frames)
        {
            if (!IsLooped)
                return 0;
            frame = frame < 0 ? frame + Clip.Frames : frame - Clip.Frames;
            if ((uint)frame >= (uint)Clip.Frames)
                return 0;
        }
        return samples[sound.IndexOf(frame) + channel];
    }
}
