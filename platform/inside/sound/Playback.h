#pragma once

#include <QString>

// What the library that plays sounds offers the layer.
class Playback {
public:
    virtual ~Playback() = default;
    virtual void Open(const QString& file) = 0;
    virtual void Play() = 0;
    virtual void Pause() = 0;
    virtual void Seek(int milliseconds) = 0;
    virtual int Position() const = 0;
    virtual bool IsOver() const = 0;  // at its end, or nothing that can be played
    virtual void SetVolume(int percent) = 0;
};

using MakePlayback = Playback*();  // none: this machine has nothing to hear sounds with
