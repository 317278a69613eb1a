#include "game/tiles/held/StripRenderer.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"

namespace game {
namespace {

constexpr const char* kStroke = "Stroke";
constexpr float kNoWipe = 2;
constexpr float kBehind = 0.01f;
constexpr float kLeftOverAlpha = 0.35f;

}  // namespace

void StripRenderer::OnCreated() {
    main_ = Owner().GetOrAdd<engine::MeshRenderer>();
    main_->mesh = engine::Mesh::Make(MeshName(false));
    main_->values.Set("_Color", _mainColor);
    main_->values.Set("_DownColor", _holdColor);
    main_->values.Set("_DownAlpha", _holdAlpha);
    if (!_hasStroke || !_strokeMaterial) return;
    engine::Entity* child = Owner().Find(kStroke);
    if (!child) {
        child = &engine::Create(kStroke, &Owner());
        child->SetLocalPosition({0, 0, kBehind});
    }
    stroke_ = child->GetOrAdd<engine::MeshRenderer>();
    stroke_->mesh = engine::Mesh::Make(MeshName(true));
    stroke_->material = _strokeMaterial;
    stroke_->SetSortingLayer(main_->SortingLayer());
    stroke_->sortingOrder = main_->sortingOrder - 1;
}

void StripRenderer::OnDestroyed() {
    for (const auto& renderer : {main_, stroke_}) {
        if (renderer && renderer->mesh) renderer->mesh->Destroy();
    }
}

engine::Mesh& StripRenderer::MainMesh() const { return *main_->mesh; }
engine::Mesh* StripRenderer::StrokeMesh() const { return stroke_ ? stroke_->mesh.Get() : nullptr; }

template <class T>
void StripRenderer::Set(const char* value, const T& to) const {
    main_->values.Set(value, to);
    if (stroke_) stroke_->values.Set(value, to);
}

// Its pictures change with the mood.
void StripRenderer::OnLateFrame() {
    if (!glass || glass->sprite == shownGlass_) return;
    shownGlass_ = glass->sprite;
    SetPicture(shownGlass_.Get(), "_MainTex", "_MainSlices");
    if (light) SetPicture(light->sprite.Get(), "_DownTex", "_DownSlices");
}

// The ends of the picture that do not stretch: how long they are in units, and as parts of the picture.
void StripRenderer::SetPicture(const engine::Sprite* sprite, const char* texture, const char* slices) const {
    if (!sprite) return;
    const engine::SpriteFacts& facts = sprite->Facts();
    const float height = sprite->Size().y;
    const float foot = facts.border[3] / facts.pixelsPerUnit, head = facts.border[1] / facts.pixelsPerUnit;
    Set(texture, sprite->GetTexture());
    Set(slices, engine::Vec4(foot, head, foot / height, head / height));
}

void StripRenderer::SetHeights(float total, float held) {
    Set("_TotalHeight", total);
    Set("_HoldHeight", Dissolves() ? 0 : held);
}

// The shader counts from 1.3 at the foot of the screen to -1.3 at its head.
void StripRenderer::WipeBelow(float screenY) {
    if (!Dissolves()) return;
    Set("_WipeYpos", (screenY / engine::TheScreen().Size().y * 2 - 1) * -1.3f);
    ShowHeld(true, _mainAlpha);
}

void StripRenderer::LetGo() {
    if (Dissolves()) ShowHeld(false, _mainAlpha * kLeftOverAlpha);
}

void StripRenderer::EndWipe() {
    Set("_WipeYpos", kNoWipe);
    ShowHeld(false, _mainAlpha);
}

void StripRenderer::ShowHeld(bool isHeld, float alpha) const {
    Set("_Held", isHeld ? 1.0f : 0.0f);
    Set("_Alpha", alpha);
}

}  // namespace game
