#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

class ChangeMainBG;

// The cover above all scenes, behind which they change: screens fade it in before they go, and out when they come.
// A fade that Show or ShowNow ends early never calls back.
class SmoothSwichScene : public SingletonMonoDontDestroy<SmoothSwichScene> {
public:
    using OnFunctionStart = engine::Delegate<void()>;

    engine::Ref<engine::Entity> objBG;  // has the cover's picture; none: the game's own is made
    engine::Ref<engine::Entity> BG;
    engine::Ref<ChangeMainBG> changeMainBG;

    void Show(bool show, float fadeOut);  // begins with the next frame; fading in always takes 0.2 s
    void ShowFunc(OnFunctionStart func);  // fades in within 0.1 s, then calls `func`
    void ShowNow(bool killTween);         // opaque at once, but only seen if it is switched on
    void Hide(float time, engine::Delegate<void()> callback = {});
    void OffBG() const;
    bool IsCovering() const;  // something of it is seen

    void MoveToGamePlay();
    void ResetSongList();  // builds home anew

    DESCRIBED(SmoothSwichScene, objBG, BG, changeMainBG)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    engine::Routine Fade(bool show, float fadeOut);
    engine::Routine FadeInAndCall(OnFunctionStart func);
    engine::Routine OpenAfterPause(Scenes scene, bool anew);
    engine::Ref<engine::Image> cover_;
    engine::Tween uncovering_;  // the fade that Show(false) began last
};

}  // namespace game
