#pragma once
#include "engine/base/math/Math.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class SpriteRenderer;
class TextRenderer;
}  // namespace engine

namespace game {

class SpriteNumberItem;
struct Message;

// The score in drawn digits, kept in the middle. Badges beside it say by how much it is multiplied.
class SpriteNumberGeneric : public Listener {
public:
    engine::Ref<SpriteNumberItem> genaricNumber;  // a template for one digit
    int limitNumberColumn = 9;
    float spaceAmongNumber = 47;
    engine::Vec3 scale{80, 80, 80};
    engine::Ref<engine::Entity> x2Fever;  // while fever doubles the points
    engine::Ref<engine::SpriteRenderer> multiplier;
    engine::Ref<engine::TextRenderer> textMultiplier;

    void RenderNumber(int number);  // one with more digits than there are places changes nothing
    void FadeOutScore(float duration);

    DESCRIBED(SpriteNumberGeneric, genaricNumber, limitNumberColumn, spaceAmongNumber, scale, x2Fever, multiplier,
              textMultiplier, RenderNumber, FadeOutScore)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnScoreChanged(int total);
    void OnFeverColor(const Message& message);

    std::vector<engine::Ref<SpriteNumberItem>> numbers_;  // from the left
    engine::Vec3 cachePosition_{0};                       // where the parent was when the digits were placed
    bool showEffect_ = false;
};

}  // namespace game
