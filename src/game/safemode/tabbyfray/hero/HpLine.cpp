/*
 * Creates a health bar below an object and slides its fill when the Character takes damage.
 * OnCreated finds the Character, OnFirstFrame builds the bar and subscribes, and SetHealth runs a
 * tween on the bar's own material. Without a Character or a collider no bar is made, and SetHealth
 * then does nothing.
 */
#include "game/safemode/tabbyfray/hero/HpLine.h"

#include "engine/motion/PictureTweens.h"
#include "engine/scene/Assets.h"
#include "engine/space/Collider.h"
#include "game/safemode/tabbyfray/hero/Character.h"

namespace game::tabbyfray {
namespace {

// All bars show the same white square; their material does the rest.
engine::Sprite& White() {
    static engine::PerRun<engine::Ref<engine::Sprite>> white;
    if (*white) return **white;
    // As many pixels per unit as the side has make the square one unit wide, so hpSize is the
    // bar's size in units.
    constexpr int kSide = 64;
    engine::Pixels pixels(kSide, kSide);
    std::ranges::fill(pixels.rgba, std::uint8_t{255});
    *white = engine::Sprite::Make(engine::Texture::Make(std::move(pixels)), {.pixelsPerUnit = kSide});
    return **white;
}

}  // namespace

void HpLine::OnCreated() { _character = Owner().Get<Character>(); }

void HpLine::OnFirstFrame() {
    const auto* box = Owner().Get<engine::Collider>();
    if (!_character || !box) return;
    engine::Entity& bar = engine::Create("HpLine", &Owner());
    // One unit below half the box height: a box 4 high puts the bar 3 below the object's position,
    // before the offset.
    bar.SetPosition(Owner().Position() - engine::Vec3(0, box->Box().height / 2 + 1, 0) + engine::Vec3(offset, 0));
    bar.SetLocalScale(hpSize);
    auto& sprite = bar.Add<engine::SpriteRenderer>();
    sprite.sprite = White();
    sprite.SetSortingLayer("front");
    sprite.sortingOrder = 10;
    sprite.material = engine::TheAssets().Load<engine::Material>("Material/HealthBar");
    // A material of its own keeps one bar's fill from changing the others.
    _instanceMaterial = sprite.OwnMaterial();
    _oldValue = static_cast<float>(_character->currentHp) / static_cast<float>(_character->maxHp);
    _instanceMaterial->Set("_FillAmount", _oldValue);
    // OnGetDamage is not raised for a killing hit, so that hit does not move the bar from here.
    _character->OnGetDamage += {this, &HpLine::GetDmg};
}

void HpLine::SetHealth(float cur, float max) {
    if (!_instanceMaterial) return;
    const float part = cur / max;
    engine::TweenMaterial(*_instanceMaterial, "_FillAmount", part, 0.5)
        .From(_oldValue)
        .SetEase(engine::Ease::Linear)
        .OnComplete({*this, [this, part] { _oldValue = part; }});
}
void HpLine::GetDmg(engine::Ref<engine::Entity>) {
    SetHealth(static_cast<float>(_character->currentHp), static_cast<float>(_character->maxHp));
}

}  // namespace game::tabbyfray
