#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::safemode {

// Makes a scene one of a small game: takes the main game away, and changes scenes and quits when the event bus asks.
// Every such scene has one, as a root object of its own (templates/safemode/Bootstrap). The first stays for the run;
// later ones only clear the main game away again.
class SafeModeGlobalEventBootstrap final : public engine::Component {
public:
    static constexpr int kCreationOrder = -7000;  // before anything in the scene asks for the main game
    static SafeModeGlobalEventBootstrap* Instance();

    void Init();
    static void Remove();  // the main game's scene stack and views
    void OnSceneLoaded(const EventData& data);
    void QuitApp(const EventData& data);
    engine::Task<> SetLandscape(float delay);
    DESCRIBED(SafeModeGlobalEventBootstrap)

private:
    void OnCreated() override;
    void OnAppResumed() override { SetLandscape(1); }
};

}  // namespace game::safemode
