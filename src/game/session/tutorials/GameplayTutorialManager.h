#pragma once
#include <set>

#include "engine/base/events/Delegate.h"
#include "game/session/tutorials/MusicTut.h"

namespace engine {
class Object;
}

namespace game {

// Forgives the first failure at something new.
template <class Tutorial>
class ITutorialManager {
public:
    virtual ~ITutorialManager() = default;
    virtual void InitializeTutorials(const std::vector<Tutorial>& list) = 0;  // the lessons that this play brings
    // Whether missing the target is forgiven, and what it teaches.
    virtual std::pair<bool, Tutorial> CheckShowTutorial(const engine::Object* target) = 0;
    virtual void ShowTutorial(Tutorial tutorialType, const engine::Delegate<void()>& callBack) = 0;
};

// A tile that is new to the player may be missed once a play: the song goes on.
class GameplayTutorialManager : public ITutorialManager<MusicTut> {
public:
    void InitializeTutorials(const std::vector<MusicTut>& list) override { tutorials_ = {list.begin(), list.end()}; }
    std::pair<bool, MusicTut> CheckShowTutorial(const engine::Object* target) override;
    void ShowTutorial(MusicTut tutorialType, const engine::Delegate<void()>& callBack) override;

private:
    std::set<MusicTut> tutorials_;  // not used up yet
};

}  // namespace game
