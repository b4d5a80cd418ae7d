#pragma once

#include "platform/system/SoundPlayer.h"
#include "platform/text/CString.h"
#include "uibase/dialog/DialogForm.h"

class CESBaseDlgEx;

// Plays a recording in a window that lists them, with buttons and two lines: the position and the volume.
class CEasyPlayer {
public:
    enum Item { Position = 1004, Volume = 1005, PlayButton = 4073, PauseButton = 4074, StopButton = 4075, Name = 4076 };
    static std::vector<FormControl> Controls(int x, int y, int cx);  // 34 high

    explicit CEasyPlayer(CESBaseDlgEx& window) : m_window(window) {}

    void Select(const CString& path, const CString& name, int milliseconds);  // what the next Play means

    // The window hands on what its controls tell: WM_BUTTON_CLICK, WM_TRACK_MOVE and WM_TRACK_DROP.
    void Play();
    void PauseOrGoOn();
    void Stop();
    void OnMove(WPARAM line, LPARAM position);
    void OnDrop(WPARAM line);

private:
    void ShowState(bool isOpen, bool isPaused);
    void Follow();  // every tenth of a second
    void GoOn();

    CESBaseDlgEx& m_window;
    SoundPlayer m_sound;
    CString m_path;
    int m_length = 0;
    bool m_isPlaying = false;
};
