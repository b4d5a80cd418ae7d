#pragma once

#include <memory>

class Playback;

// Plays one sound file at a time. What plays them is a library of its own, which the first player loads.
class SoundPlayer {
public:
    SoundPlayer();
    ~SoundPlayer();

    bool Open(const char* file);  // in place of the former one; false: this machine has nothing to hear sounds with
    void Close();
    void Play();
    void Pause();
    void Seek(int milliseconds);
    int Position() const;
    bool IsOver() const;  // at its end, or the file can't be played
    void SetVolume(int percent);

private:
    std::unique_ptr<Playback> m_playback;
    int m_volume = 100;
};
