/*
 * Makes a tile set into an entry that can be chosen. Setup copies the set's start tile under a
 * parent and shows its icon, a click is passed on through OnClick, and Select and UnSelect fade
 * the frame in and out. SetupV2 reads _tileSet, so it needs a Setup that went through.
 */
#include "game/tiles/choice/TileSetItem.h"

#include "engine/ui/UiTweens.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/kit/logging/LogV2.h"
#include "game/themes/TileSet.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

constexpr double kFadeSeconds = 0.5;

}  // namespace

void TileSetItem::OnCreated() { imgSelected->SetEnabled(false); }

void TileSetItem::Setup(engine::Ref<TileSet> tileSet, engine::Ref<engine::Entity> parent) {
    // Without a parent, or with a set that lacks its start or lose tile, the item stays as it was.
    if (!tileSet || !parent || !tileSet->tileStart || !tileSet->tileLose) return;
    _tileSet = tileSet;
    engine::Entity& start = engine::Copy(tileSet->tileStart->Owner(), parent.Get());
    start.name = tileSet->Owner().name + "_tilestart";
    // The set now refers to the copy, so another Setup with the same set would copy that one.
    tileSet->tileStart = start.Get<TileStart>();
    icon->SetSprite(tileSet->icon);
    SetupV2();
}

void TileSetItem::SetupV2() const {
    if (!stateTypeSelectionTheme || !ConfigABThemeSelection::RunSelectionThemeV2()) return;
    stateTypeSelectionTheme->SetState(static_cast<int>(_tileSet->selectionThemeV2Data.type));
}

void TileSetItem::OnClick_Item() {
    LogV2::Log("OnClick_Item: " + Owner().name);
    if (OnClick) OnClick(*this);
}

void TileSetItem::Select() {
    // A fade left over from UnSelect would otherwise go on and switch the frame off at its end.
    engine::TheTweens().Kill(*imgSelected);
    imgSelected->SetEnabled(true);
    imgSelected->color.a = 0;
    engine::FadeTo(*imgSelected, 1, kFadeSeconds);
}

void TileSetItem::UnSelect() {
    engine::TheTweens().Kill(*imgSelected);
    imgSelected->color.a = 1;
    // The frame must stay enabled while it fades, so it is switched off only on completion.
    engine::FadeTo(*imgSelected, 0, kFadeSeconds).OnComplete([frame = imgSelected] { frame->SetEnabled(false); });
}

}  // namespace game
