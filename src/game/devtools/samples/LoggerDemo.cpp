#include "engine/base/math/Random.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"
#include "game/kit/logging/Logger.h"

namespace game::samples {

// Writes a line of a random kind every few seconds, to try the log viewers.
class LoggerDemo : public engine::Component {
public:
    float m_msgInterval = 5;  // seconds
    DESCRIBED(LoggerDemo, m_msgInterval)

private:
    void OnFirstFrame() override {
        LogV2::Log("This is a Debug.Log call");
        m_timer = m_msgInterval;
    }
    void OnFrame() override {
        m_timer -= engine::TheClock().delta;
        if (m_timer > 0) return;
        m_timer = m_msgInterval;
        constexpr const char* categoryNames[] = {"Network", "Sound", "Game", "Lobby", "Message"};
        const char* category = categoryNames[engine::TheRandom().Index(std::size(categoryNames))];
        switch (engine::TheRandom().Int(0, 5)) {
            case 0: return LogV2::LogError("LogError", category);
            case 1: return Logger::Log("LogAssert", category, LogType::Assert);
            case 2: return LogV2::LogWarning("LogWarning", category);
            case 3: return LogV2::Log("LogInfo", category);
            default: return Logger::Log("LogException", category, LogType::Exception);
        }
    }
    float m_timer = 0;
};

}  // namespace game::samples
