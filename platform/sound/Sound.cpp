#include "platform/inside/sound/Playback.h"

#include <QAudioDevice>
#include <QAudioOutput>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QUrl>

namespace {

class MediaPlayback : public Playback {
public:
    MediaPlayback() { m_player.setAudioOutput(&m_output); }

    void Open(const QString& file) override { m_player.setSource(QUrl::fromLocalFile(file)); }
    void Play() override { m_player.play(); }
    void Pause() override { m_player.pause(); }
    void Seek(int milliseconds) override { m_player.setPosition(milliseconds); }
    int Position() const override { return static_cast<int>(m_player.position()); }
    bool IsOver() const override {
        return m_player.mediaStatus() == QMediaPlayer::EndOfMedia || m_player.error() != QMediaPlayer::NoError;
    }
    void SetVolume(int percent) override { m_output.setVolume(static_cast<float>(percent) / 100); }

private:
    QAudioOutput m_output;
    QMediaPlayer m_player;
};

}  // namespace

extern "C" __attribute__((visibility("default"))) Playback* CreatePlayback() {
    return QMediaDevices::defaultAudioOutput().isNull() ? nullptr : new MediaPlayback;
}
