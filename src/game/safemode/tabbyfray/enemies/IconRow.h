#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Entity.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game::tabbyfray {

// A row of pictures over somebody, one for each point, and beside it a sign that says what to do about him.
class IconRow : public engine::Component {
public:
    engine::Ref<engine::Sprite> emptyHp, fullHp, prompt;
    engine::Vec3 offset{0, 2, 0};
    float hpInterval = 1.5f;
    bool needPromptHide = true;  // the sign goes with the first point that is lost
    void SetPrompt(const engine::Ref<engine::Sprite>& picture);
    void ResetPrompt() { SetPrompt(prompt); }
    engine::Vec3 GetHpPos(int index, int count) const;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void Build(int icons, int centredFor, const char* layer, float promptHeight);
    void Lose(int icon);  // shows it empty
    void ShowRow(bool on);
    DESCRIBED(IconRow, emptyHp, fullHp, prompt, offset, hpInterval, needPromptHide)

private:
    std::vector<engine::Ref<engine::SpriteRenderer>> hpList;
    engine::Ref<engine::SpriteRenderer> promptRenderer;
    engine::Ref<engine::Entity> _hpPos, _prompt;
    bool isPromptOver_ = false;
};

}  // namespace game::tabbyfray
