#include "game/safemode/tabbyfray/core/DebugExt.h"

#include "engine/files/Settings.h"
#include "engine/time/Clock.h"

namespace game::tabbyfray {

bool DebugExt::IsDeveloper() { return engine::TheSettings().Bool("developer.keys"); }

void DebugExt::LogTime(std::string_view label, const engine::Delegate<void()>& action) {
    const double before = engine::TheClock().Real();
    action();
    const auto milliseconds = static_cast<int>((engine::TheClock().Real() - before) * 1000);
    engine::Log(engine::Format("⏱️ <b>{0}</b> 耗时: {1}ms", label, milliseconds));
}

}  // namespace game::tabbyfray
