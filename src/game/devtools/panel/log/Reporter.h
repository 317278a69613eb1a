#pragma once
#include "engine/scene/Component.h"
#include "game/kit/logging/Logger.h"

namespace game {

// The log viewer: a window over the game with all kinds of log records, by their categories.
class Reporter : public engine::Component {
public:
    static void Show();  // the first call makes it
    static void Hide();
    // Calls back a frame after the viewer first exists, with what it is to show.
    static void WhenThere(engine::Delegate<void()> call);
    DESCRIBED(Reporter)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnDeveloperGui() override;
    void OnLog(const LogMessage& message);
    void DrawFilters();
    void DrawLines() const;
    LoggerData data_;
    std::array<bool, 5> types_{true, true, true, true, true};  // that are shown, by LogType
};

}  // namespace game
