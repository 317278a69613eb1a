#pragma once

namespace game {

// One alpha for all sprites on its object and below.
class SpriteGroupAlpha : public engine::Component {
public:
    void SetAlpha(float alpha);
    DESCRIBED(SpriteGroupAlpha, _alpha, SetAlpha)

private:
    void OnEnabled() override { SetAlpha(_alpha); }
    float _alpha = 1;
};

}  // namespace game
