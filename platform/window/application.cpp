#include "platform/window/application.h"

#include "platform/inside/window/activation.h"
#include "platform/inside/window/input.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/systemmove.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/text/codepage.h"
#include "platform/window/PlaceOnScreen.h"

#include <QApplication>
#include <QScreen>
#include <QStyle>
#include <QStyleFactory>

#include <malloc.h>

#include <algorithm>
#include <clocale>
#include <cstdlib>

// The libraries' hooks, in the order in which they registered.
class StartedLibraries {
public:
    static StartedLibraries& All() {
        static StartedLibraries all;
        return all;
    }

    void Add(LibraryHooks& library) {
        m_libraries.push_back(&library);
        if (m_isUp) Start(library);
    }
    void Remove(LibraryHooks& library) {
        End(library);
        std::erase(m_libraries, &library);
    }

    void StartAll() {
        m_isUp = true;
        for (std::size_t i = 0; i < m_libraries.size(); ++i) Start(*m_libraries[i]);  // a start may load another library
    }
    void EndAll() {
        m_isUp = false;
        for (std::size_t i = m_libraries.size(); i-- > 0;)
            if (i < m_libraries.size()) End(*m_libraries[i]);
        CloseProgramLink();
    }

private:
    static void Start(LibraryHooks& library) {
        if (std::exchange(library.m_isStarted, true)) return;
        if (library.m_start) library.m_start();
        // When the screen is lost, Qt exits in the midst of the program: the endings come before what the starts have made goes.
        std::atexit([] { All().EndAll(); });
    }
    static void End(LibraryHooks& library) {
        if (std::exchange(library.m_isStarted, false) && library.m_end) library.m_end();
    }

    std::vector<LibraryHooks*> m_libraries;
    bool m_isUp = false;
};

namespace {

HWND mainWindow = nullptr;

// The toolkit would only enlarge our pictures. As the screen's resolution, the factor reaches all that is drawn.
void TakeScaleFactor() {
    const double factor = qEnvironmentVariable("QT_SCALE_FACTOR").toDouble();
    if (factor > 0 && !qEnvironmentVariableIsSet("QT_FONT_DPI")) qputenv("QT_FONT_DPI", QByteArray::number(qRound(96 * factor)));
    for (const char* name : {"QT_SCALE_FACTOR", "QT_SCREEN_SCALE_FACTORS"}) qunsetenv(name);
}

void PrepareScreen() {
    qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
    TakeScaleFactor();
    if (qEnvironmentVariableIsSet("WAYLAND_DISPLAY") && qEnvironmentVariableIsSet("DISPLAY") &&
        qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "xcb");  // windows place themselves
}

// Windows come and go with pictures of some megabytes; memory that is handed back each time has to be cleared anew.
void KeepMemory() {
    constexpr int kept = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, kept);
    mallopt(M_TRIM_THRESHOLD, kept);
}

void SetLook() {
    QApplication::setStyle(QStyleFactory::create("Fusion"));
    QPalette palette = QApplication::style()->standardPalette();
    palette.setColor(QPalette::Highlight, QColor(41, 121, 150));  // the blue of the windows, dark enough for white text
    QApplication::setPalette(palette);
}

// Windows that stood on a monitor come to another one when it is taken away.
void BringWindowsBack() {
    std::vector<HWND> windows;
    for (const Window* window : WindowTree::TopLevels()) windows.push_back(window->handle);
    for (const HWND each : windows) {
        CWnd* const window = CWnd::FromHandle(each);
        if (!window) continue;
        const CRect place = window->GetWindowRect();
        if (GetMonitorRect(place.CenterPoint()).PtInRect(place.CenterPoint())) continue;
        const CPoint corner = PlaceOnScreen(place);
        window->SetWindowPos(nullptr, corner.x, corner.y, 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
    }
}

void WatchScreens(QApplication& application) {
    constexpr UINT untilSettled = 500;
    const auto onChange = [] {
        static TimerId timer = 0;
        if (timer) KillTimer(nullptr, timer);
        timer = SetTimer(nullptr, 0, untilSettled, [](HWND, TimerId) {
            KillTimer(nullptr, std::exchange(timer, 0));
            BringWindowsBack();
        });
    };
    QObject::connect(&application, &QGuiApplication::screenRemoved, &application, onChange);
    QObject::connect(QGuiApplication::primaryScreen(), &QScreen::virtualGeometryChanged, &application, onChange);
}

// From the focused window outwards; each may end the message's way, or its window.
bool IsTakenOnTheWay(MSG& message) {
    HWND next = message.hwnd;
    while (CWnd* window = CWnd::FromHandle(next)) {
        CWnd* parent = window->GetParent();
        next = parent ? parent->m_hWnd : nullptr;
        if (window->PreTranslateMessage(&message)) return true;
    }
    return false;
}

}  // namespace

LibraryHooks::LibraryHooks(std::function<void()> start, std::function<void()> end)
    : m_start(std::move(start)), m_end(std::move(end)) {
    StartedLibraries::All().Add(*this);
}

LibraryHooks::~LibraryHooks() {
    StartedLibraries::All().Remove(*this);
}

int RunProgram(int argc, char** argv, const std::function<int(const ProgramArguments&)>& program) {
    KeepMemory();
    PrepareScreen();
    QApplication::setAttribute(Qt::AA_ShareOpenGLContexts);  // for web pages, should any be shown
    QApplication application(argc, argv);
    std::setlocale(LC_NUMERIC, "C");  // Qt has taken the user's; numbers in messages and files keep their point
    QApplication::setQuitOnLastWindowClosed(false);
    SetLook();
    QObject::connect(&application, &QGuiApplication::applicationStateChanged, &application, [](Qt::ApplicationState state) {
        if (state != Qt::ApplicationActive) QueueNews(ProgramDeactivated);
    });

    WatchScreens(application);

    ProgramArguments arguments;
    for (int i = 1; i < argc; ++i) arguments.values.emplace_back(Cp949FromUtf8(argv[i]));
    OpenWindowQueue();
    OpenProgramLink();
    StartedLibraries::All().StartAll();
    const int result = program(arguments);
    WindowTree::DestroyAll();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    StartedLibraries::All().EndAll();
    CloseWindowQueue();
    return result;
}

void RouteMessage(MSG& message) {
    const bool isTyped = message.message >= WM_KEYDOWN && message.message <= WM_SYSCHAR;
    if (IsTakenOnTheWay(message)) return;
    TranslateMessage(&message);
    DispatchMessage(&message);
    if (isTyped || message.message == WM_LBUTTONUP) TellInputMethod();
}

int RunMessageLoop() {
    MSG message;
    while (GetMessage(&message)) RouteMessage(message);
    return static_cast<int>(message.wParam);
}

CWnd* GetMainWindow() {
    return CWnd::FromHandle(mainWindow);
}

void SetMainWindow(CWnd* window) {
    mainWindow = window ? window->m_hWnd : nullptr;
}
