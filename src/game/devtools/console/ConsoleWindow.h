#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/text/Format.h"
#include "engine/motion/Tween.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class WatchVar;

// The console: slides down from the upper edge over whatever the game shows, with a line for commands, what they
// answered, and values to watch. It costs nothing while it is hidden.
class ConsoleWindow : public MonoSingleton<ConsoleWindow> {
public:
    enum class ShowMode : std::uint8_t { Hide, Full, Compact };
    enum class ContentMode : std::uint8_t { Cmd, Log, Watch };
    enum class MessageTypes : std::uint8_t { Normal, Error, Warning, Command, System };
    static constexpr const char *DEFAULT = "Default", *SYSTEM = "System";  // groups

    struct Message {
        std::string group, message;
        MessageTypes messageType = MessageTypes::Normal;
        std::optional<engine::Color> displayColor;  // in place of its type's
    };
    using Messages = std::vector<Message>;

    void Show(ShowMode mode);  // does nothing while the window moves
    void ToogleShow(bool compactMode);
    ShowMode showMode() const { return showMode_; }

    // The latest lines of a group stay. An empty one is "Default".
    void LogMessage(std::string text, std::string group = {}, MessageTypes type = MessageTypes::Normal,
                    std::optional<engine::Color> displayColor = {});
    static void Clear() { Instance().ClearLog({}); }
    void ClearLog(const std::string& group);  // empty: all groups go
    const Messages& Lines(const std::string& group) const;
    static std::string LogText(const Messages& messages);  // as plain text, with marks for what colours say

    void Enter(std::string line);                 // as typed into the command line
    const std::string& FromHistory(int steps);    // of the lines entered before; -1: one back
    static void RegisterWatchVar(WatchVar& var);  // throws for a name that is taken
    static void UnRegisterWatchVar(const std::string& name);

    std::size_t histotySize = 20;  // of the command lines, and of each group
    float bgTranparent = 0.8f;

    DESCRIBED(ConsoleWindow)

private:
    void OnCreated() override;
    void OnDeveloperGui() override;
    void MoveTo(float top, float height, engine::Delegate<void()> done);
    void OnHideComplete();
    void DrawContent();
    void DrawCommands() const;
    void DrawWatched() const;
    void DrawGroups();
    void DrawCommandLine();
    void DrawOptions();
    void ResizeWindow(float screenHeight);
    const std::string& Group() const;

    ShowMode showMode_ = ShowMode::Hide;
    ContentMode contentMode_ = ContentMode::Cmd;
    std::map<std::string, Messages> _messages;
    std::vector<std::string> groupNames;
    std::size_t currentGroupIdx = 0;
    std::vector<std::string> historyList;
    int historyCursor = 0;
    std::map<std::string, WatchVar*> watchVarTable;
    std::string inputString;
    bool showGroupSelection = false, showOptionDialog = false, scrollsToEnd_ = false, takesFocus_ = false;
    std::optional<engine::Vec2> resizeStart;  // where the finger was, and the height then
    float top_ = 0, height_ = 0;
    engine::Tween moving_;
};

// A value that the console shows while it lives.
class WatchVar {
public:
    explicit WatchVar(std::string name) : Name(std::move(name)) { ConsoleWindow::RegisterWatchVar(*this); }
    virtual ~WatchVar() { ConsoleWindow::UnRegisterWatchVar(Name); }
    WatchVar(const WatchVar&) = delete;
    WatchVar& operator=(const WatchVar&) = delete;
    virtual std::string GetValue() const = 0;
    const std::string Name;
};
template <class T>
class WatchValue final : public WatchVar {
public:
    explicit WatchValue(std::string name, T value = {}) : WatchVar(std::move(name)), Value(value) {}
    std::string GetValue() const override {
        if constexpr (std::is_same_v<T, bool>) return Value ? "True" : "False";
        else return engine::FormatNumber(Value);
    }
    T Value;
};
using WatchFloat = WatchValue<float>;
using WatchInt = WatchValue<int>;
using WatchBool = WatchValue<bool>;

}  // namespace game
