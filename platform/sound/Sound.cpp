/*
 * Plays a sound file through Qt's media player, behind the Playback interface. An exported
 * function with a plain C name creates it, so that a program can look it up at run time.
 */
#include "platform/inside/sound/Playback.h"

#include <QAudioDevice>
#include <QAudioOutput>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QUrl>

#include <utility>

namespace {

class MediaPlayback : public Playback {
public:
    MediaPlayback() { m_player.setAudioOutput(&m_output); }

    void Open(const QString& file) override { m_player.setSource(QUrl::fromLocalFile(file)); }
    void Play() override {
        m_hasJumped = false;
        m_player.play();
    }
    void Pause() override { m_player.pause(); }
    void Seek(int milliseconds) override {
        // The first jump since Play renews the output and leaves the player paused; later ones
        // only move the position until Play clears the flag.
        if (!std::exchange(m_hasJumped, true)) RenewOutput();
        m_player.setPosition(milliseconds);
    }
    int Position() const override { return static_cast<int>(m_player.position()); }
    bool IsOver() const override {
        // An error counts as the end too, so nobody waits forever for a file that can't be played.
        return m_player.mediaStatus() == QMediaPlayer::EndOfMedia || m_player.error() != QMediaPlayer::NoError;
    }
    void SetVolume(int percent) override { m_output.setVolume(static_cast<float>(percent) / 100); }

private:
    // Some sound servers fall silent when what they play jumps. A paused player takes a second to change its output.
    void RenewOutput() {
        m_player.play();
        m_player.setAudioOutput(nullptr);
        m_player.setAudioOutput(&m_output);
        m_player.pause();
    }

    // Declared before the player, so that it is destroyed after it.
    QAudioOutput m_output;
    QMediaPlayer m_player;
    bool m_hasJumped = false;  // since it last played
};

}  // namespace

extern "C" __attribute__((visibility("default"))) Playback* CreatePlayback() {
    // Null without an audio device; otherwise the caller owns the result.
    return QMediaDevices::defaultAudioOutput().isNull() ? nullptr : new MediaPlayback;
}
