#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/themes/core/ThemeController.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

// The base of themes whose scenery grows with the stars that the player earns.
class StarTheme : public ThemeController {
public:
    using Renderers = std::vector<engine::Ref<engine::SpriteRenderer>>;
    DESCRIBED(StarTheme)

protected:
    virtual void OnPhase(int phase) = 0;  // 1 to 3: stars; 4 to 6: crowns
    static void Show(std::initializer_list<engine::Ref<engine::Entity>> objects);
    // Plays it again and again, after a pause of random length. Asking twice starts no second chain.
    void PlayNowAndThen(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds);

private:
    void OnChangeActionPhase(const Message& message) final;
    engine::Routine Repeat(engine::Ref<engine::Animator> clip, float minSeconds, float maxSeconds);
    bool repeats_ = false;
};

}  // namespace game
