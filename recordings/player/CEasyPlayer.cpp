#include "recordings/player/CEasyPlayer.h"

#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/dialog/CTracklineMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

namespace {

constexpr TimerId positionTimer = 50001;
constexpr UINT followEvery = 100;
constexpr int loudest = 100, usualVolume = 50;

FinishedControl PictureButton(ClickpadStyle style, const char* picture, const char* tip) {
    return Becomes<CClickpadMng>(static_cast<int>(style))
        .With(ButtonSetBorderStyle, NoBorder)
        .With(ButtonSetImage, ImageForScreen(picture), 0, 0)
        .With(ButtonSetToolTipMsg, tip);
}

}  // namespace

std::vector<FormControl> CEasyPlayer::Controls(int x, int y, int cx) {
    constexpr int volume = 69, gap = 4, button = 14;
    return {
        {Position, x, y, cx - volume - gap, 15, Becomes<CTracklineMng>()},
        {Volume, x + cx - volume, y, volume, 15,
         Becomes<CTracklineMng>().With(TrackSetRange, loudest).With(TrackSetPos, usualVolume)},
        {PlayButton, x, y + 18, button, button, PictureButton(PushButton, "wav_play", "듣기")},
        {PauseButton, x + button, y + 18, button, button,
         PictureButton(CheckButton, "wav_pause", "일시정지").With(ButtonEnableWindow, 0)},
        {StopButton, x + 2 * button, y + 18, button, button,
         PictureButton(PushButton, "wav_stop", "멈춤").With(ButtonEnableWindow, 0)},
        {Name, x + 3 * button + gap, y + 19, cx - 3 * button - gap, 12, TextLabel().With(LabelSetBorderStyle, 3)},
    };
}

void CEasyPlayer::Select(const CString& path, const CString& name, int milliseconds) {
    m_path = path;
    m_length = milliseconds;
    m_window.PutText(Name, name);
}

void CEasyPlayer::ShowState(bool isOpen, bool isPaused) {
    m_window.EnableControl(PlayButton, !isOpen);
    m_window.EnableControl(PauseButton, isOpen);
    m_window.EnableControl(StopButton, isOpen);
    ButtonSetCurrentState(m_window.GetDlgItem(PauseButton), isPaused);
}

void CEasyPlayer::Play() {
    if (m_path.IsEmpty()) {
        ShowMessage(0, "선택된 화일이 없습니다", m_window.m_hWnd, "", MB_OK);
        return;
    }
    m_sound.SetVolume(TrackGetPos(m_window.GetDlgItem(Volume)));
    if (!m_sound.Open(m_path)) {
        ShowMessage(1, "이 컴퓨터에는 소리를 들을 수 있는 장치가 없습니다.\r\n스피커나 헤드폰을 연결해 주세요.", m_window.m_hWnd,
                    "", MB_OK);
        return;
    }
    CWnd* line = m_window.GetDlgItem(Position);
    TrackSetRange(line, m_length);
    TrackSetPos(line, 0);
    GoOn();
}

void CEasyPlayer::GoOn() {
    m_isPlaying = true;
    m_sound.Play();
    m_window.SetTimer(positionTimer, followEvery, [this](HWND, TimerId) { Follow(); });
    ShowState(true, false);
}

void CEasyPlayer::PauseOrGoOn() {
    if (!m_isPlaying) return GoOn();
    m_isPlaying = false;
    m_sound.Pause();
    ShowState(true, true);
}

void CEasyPlayer::Stop() {
    m_isPlaying = false;
    m_window.KillTimer(positionTimer);
    m_sound.Close();
    TrackSetRange(m_window.GetDlgItem(Position), 0);
    ShowState(false, false);
}

void CEasyPlayer::Follow() {
    if (!m_isPlaying) return;
    if (m_sound.IsOver()) return Stop();
    TrackSetPos(m_window.GetDlgItem(Position), m_sound.Position());
}

void CEasyPlayer::OnMove(WPARAM line, LPARAM position) {
    if (line == Volume) return m_sound.SetVolume(static_cast<int>(position));
    if (m_isPlaying) PauseOrGoOn();
    m_sound.Seek(static_cast<int>(position));
}

void CEasyPlayer::OnDrop(WPARAM line) {
    if (line == Position) GoOn();
}
