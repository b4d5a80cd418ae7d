/*
 * Passes sound commands on to a Playback that a library loaded at run time creates. While there is
 * none, commands do nothing, the position is 0 and the sound counts as over.
 */
#include "platform/system/SoundPlayer.h"

#include "platform/inside/sound/Playback.h"
#include "platform/system/library.h"
#include "platform/system/paths.h"

SoundPlayer::SoundPlayer() = default;
SoundPlayer::~SoundPlayer() = default;

static MakePlayback* PlaybackMaker() {
    // Looked up once, at the first Open; a failure stays null and isn't tried again.
    static MakePlayback* const make = [] {
        const HMODULE library = LoadLibrary("Sound.dll");
        return library ? ExportOf<MakePlayback>(library, "CreatePlayback") : nullptr;
    }();
    return make;
}

bool SoundPlayer::Open(const char* file) {
    Close();
    if (PlaybackMaker()) m_playback.reset(PlaybackMaker()());
    if (!m_playback) return false;
    m_playback->SetVolume(m_volume);
    m_playback->Open(QString::fromStdString(DiskPath(file)));
    // True means that there is a playback, not that the file can be played; such an error shows in
    // IsOver.
    return true;
}

void SoundPlayer::Close() {
    m_playback.reset();
}

void SoundPlayer::Play() {
    if (m_playback) m_playback->Play();
}

void SoundPlayer::Pause() {
    if (m_playback) m_playback->Pause();
}

void SoundPlayer::Seek(int milliseconds) {
    if (m_playback) m_playback->Seek(milliseconds);
}

int SoundPlayer::Position() const {
    return m_playback ? m_playback->Position() : 0;
}

bool SoundPlayer::IsOver() const {
    return !m_playback || m_playback->IsOver();
}

void SoundPlayer::SetVolume(int percent) {
    // Kept even without a playback, since Open hands it to the next one.
    m_volume = percent;
    if (m_playback) m_playback->SetVolume(percent);
}
