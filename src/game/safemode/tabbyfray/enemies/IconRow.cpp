/*
 * Builds and updates a row of point icons and a separate prompt sign above an object. A derived
 * class calls Build once, then Lose as points go; SetPrompt and ResetPrompt change the sign.
 * Before Build these calls find no row or sign and change nothing on screen.
 */
#include "game/safemode/tabbyfray/enemies/IconRow.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Assets.h"

namespace game::tabbyfray {

using engine::Vec3;

void IconRow::OnCreated() {
    const auto load = [](const char* address) { return engine::TheAssets().Load<engine::Sprite>(address); };
    // The two pictures are loaded as a pair, so setting just one of them has no effect.
    if (!emptyHp || !fullHp) {
        emptyHp = load("Images/General/灰心");
        fullHp = load("Images/General/亮心");
    }
}

Vec3 IconRow::GetHpPos(int index, int count) const {
    // Centres the row on _hpPos. With 3 icons at 1.5 apart the shifts are -1.5, 0 and 1.5; with 2
    // they are -0.75 and 0.75.
    return _hpPos->Position() + Vec3(hpInterval * static_cast<float>(2 * index - count + 1) / 2, 0, 0);
}

void IconRow::Build(int icons, int centredFor, const char* layer, float promptHeight) {
    const auto show = [](engine::Entity& on, const engine::Ref<engine::Sprite>& picture, const char* in) {
        auto& renderer = on.Add<engine::SpriteRenderer>();
        renderer.sprite = picture;
        renderer.SetSortingLayer(in);
        return engine::Ref(renderer);
    };
    _hpPos = engine::Create("hpPos", &Owner());
    _hpPos->SetPosition(Owner().Position() + offset);
    for (int i = 0; i < icons; ++i) {
        engine::Entity& icon = engine::Create("hp" + std::to_string(i), _hpPos.Get());
        icon.SetPosition(GetHpPos(i, centredFor));
        hpList.push_back(show(icon, fullHp, layer));
    }
    // The sign hangs on the owner and not on the row, so ShowRow(false) leaves it visible.
    _prompt = engine::Create("prompt", &Owner());
    _prompt->SetPosition(_hpPos->Position() + offset * promptHeight);
    promptRenderer = show(*_prompt, prompt, "middle");
}

void IconRow::SetPrompt(const engine::Ref<engine::Sprite>& picture) {
    if (!promptRenderer) return;
    promptRenderer->sprite = picture;
    // Once the prompt is over, the standard picture hides the sign, while another picture still
    // shows it.
    _prompt->SetActive(picture != prompt || !isPromptOver_);
}
void IconRow::ShowRow(bool on) {
    if (_hpPos) _hpPos->SetActive(on);
}
void IconRow::Lose(int icon) {
    isPromptOver_ |= needPromptHide;
    // Setting the same picture again applies the new flag at once. A different picture that is up
    // now stays.
    if (promptRenderer && promptRenderer->sprite == prompt) ResetPrompt();
    ShowRow(true);
    if (icon >= 0 && static_cast<std::size_t>(icon) < hpList.size()) {
        hpList[static_cast<std::size_t>(icon)]->sprite = emptyHp;
    }
}

void IconRow::OnFrame() {  // keeps the icons from being mirrored with their object
    for (const auto& row : {_hpPos, _prompt}) {
        // A negative product means the owner's mirroring shows through; flipping the child's x
        // cancels it.
        if (!row || row->LocalScale().x * Owner().LocalScale().x >= 0) continue;
        row->SetLocalScale(row->LocalScale() * Vec3(-1, 1, 1));
    }
}

}  // namespace game::tabbyfray
