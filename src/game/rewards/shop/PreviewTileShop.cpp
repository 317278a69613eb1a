#include "engine/particles/Particles.h"
#include "engine/ui/UiTweens.h"

namespace game {

// The preview of a tile set: a short tile is hit and a long one held, over and over.
class PreviewTileShop : public engine::Component {
public:
    engine::Ref<engine::Image> shortTile;
    engine::Ref<engine::RectBox> spriteEffect;  // the held part of the long tile; what rides on its head is its child
    std::vector<engine::Ref<engine::Particles>> shortEffects, longEffects;
    float beforeHit1 = 0.5f, afterHit1 = 0.75f, afterHit2 = 1, tweening = 0.5f;
    float height = 400;
    bool isLoop = true;
    DESCRIBED(PreviewTileShop, shortTile, spriteEffect, shortEffects, longEffects, beforeHit1, afterHit1, afterHit2,
              tweening, height, isLoop)

private:
    void OnEnabled() override { Start(Simulate()); }
    static void Hit(const std::vector<engine::Ref<engine::Particles>>& effects) {
        for (const auto& effect : effects) {
            effect->Owner().SetActive(false);
            effect->Owner().SetActive(true);
        }
    }
    engine::Routine Simulate() {
        do {
            shortTile->SetAlpha(1);
            spriteEffect->Owner().SetActive(false);
            co_await engine::Seconds(beforeHit1);
            Hit(shortEffects);
            engine::FadeTo(*shortTile, 0.15f, afterHit1 / 2);
            co_await engine::Seconds(afterHit1);
            shortTile->SetAlpha(1);
            spriteEffect->Owner().SetActive(true);
            Hit(longEffects);
            const float width = spriteEffect->SizeDelta().x;
            engine::SizeTo(*spriteEffect, {width, height}, tweening).From({width, 0}).SetEase(engine::Ease::Linear);
            co_await engine::Seconds(tweening + afterHit2);
        } while (isLoop);
        spriteEffect->Owner().SetActive(false);
    }
};

}  // namespace game
