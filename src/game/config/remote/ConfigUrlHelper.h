#pragma once
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Where a configuration text is, and the text that describes it.
struct ConfigUrl {
    std::string url, meta;
    DESCRIBED(ConfigUrl, url, meta)
};

// Asks a service which configuration text this build should use, and remembers the answer for later starts. It is an
// alternative to remote configuration that the boot does not take. Settings: config_url.api, .key, .url and .meta.
// Unused in the game.
class ConfigUrlHelper : public SingletonOf<ConfigUrlHelper> {
public:
    ConfigUrlHelper();
    ConfigUrl configUrl;  // the latest answer, else the default
    engine::Event<bool, const ConfigUrl&> OnRequestConfigCompleted;

    void Init();  // takes the answer of an earlier run
    bool ShouldWaitRequest() const { return !requested || waitingRequest; }
    static std::string CreateRequestConfigUrl();
    engine::Task<> RequestConfig();  // one request at a time, and none after an answer

private:
    bool Take(const std::string& answer);
    bool waitingRequest = false, requested = false;
};

}  // namespace game
