#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/types/Any.h"
#include "game/kit/screens/Scenes.h"

namespace game {

// The order in which popups that wait for a quiet moment have their turn: lower ones first.
enum class StackPopUpShowFlow : int { SpecialGift = 14 };
DESCRIBED_ENUM(StackPopUpShowFlow, SpecialGift)

struct ModelPopUpShowWithFlow {
    Scenes scene = Scenes::IntroScene;
    StackPopUpShowFlow flow = {};
    engine::Any data;  // not kept for the next run, nor is the callback
    engine::Delegate<void()> callback;
    DESCRIBED(ModelPopUpShowWithFlow, scene, flow)
};

// Kept in a file, so that none is forgotten when the game ends.
class PopupFlow {
public:
    void Load();
    void Save() const;
    void Register(ModelPopUpShowWithFlow popup);  // replaces the popup that waits with the same flow
    void Remove(Scenes popup);                    // removes the one that was registered last
    void Complete(StackPopUpShowFlow flow);
    std::optional<ModelPopUpShowWithFlow> Next() const;
    std::string Text() const;

private:
    using Waiting = std::vector<ModelPopUpShowWithFlow>;
    Waiting waiting_;
};

}  // namespace game
