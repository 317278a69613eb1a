#pragma once
#include "engine/base/Log.h"
#include "engine/base/text/Format.h"
#include "engine/scene/Entity.h"

// Log lines in the cat game's forms.
namespace game::tabbyfray::DebugExt {

inline void LogEditor(std::string_view) {}  // editors show these lines; the game drops them
template <class... A>
void LogEditor(std::string_view, const A&...) {}

inline void Info(std::string_view message) {
    engine::Log(engine::Format("<color=#00AAFF>[INFO]</color> {0}", message));
}
inline void Warn(const engine::Entity& object, std::string_view message) {
    engine::LogWarning(engine::Format("<b>[{0}]</b> {1}", object.name, message));
}
inline void LogColor(std::string_view message, std::string_view colour) {
    engine::Log(engine::Format("<color={0}>{1}</color>", colour, message));
}
inline void LogIf(bool condition, std::string_view message) {
    if (condition) engine::Log(std::string(message));
}
bool IsDeveloper();  // with the setting developer.keys: some keys are for them alone
void LogTime(std::string_view label, const engine::Delegate<void()>& action);

}  // namespace game::tabbyfray::DebugExt
