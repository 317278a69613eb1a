// Lets play scripts bring about what the ways back into a lost play depend on:
//
//     do coins 200                  the player gets them
//     do diamonds 600
//     do revive song-race           the next ones are free
//     do revive lava-quest          the song anew as one of that event, which has a popup of its own
//     do revive extra-tile          the revive tile on the field offers a package
//     do revive free-tile           shows the tile that is free once
//     do revive package             shows the package of revives, with empty hearts
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/devtools/ScriptWords.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/composition/GameService.h"
#include "game/liveops/events/EventService.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"
#include "game/session/losing/FreeReviveTile.h"
#include "game/session/losing/package/ExtraRevivePackageManager.h"
#include "game/session/losing/package/HeartGroup.h"
#include "game/session/losing/popup/ReviveTile.h"
#include "game/songs/play/StartPlay.h"
#include "game/ui/states/VisualState.h"

namespace game {
namespace {

template <class T>
engine::Ref<T> InScene() {
    return engine::TheWorld().FindAny<T>(engine::Inactive::Include);
}

void GiveCoins(Words words) {
    auto* purse = FindGameService<CurrencyService<CurrencyType>>();
    if (!purse) throw std::runtime_error("the game has no coins");
    purse->ModifyCurrency(CurrencyType::Coin, engine::NumberIn(Only(words)),
                          {.ModifyReason = "script", .InstanceUpdate = true});
}

void GiveDiamonds(Words words) { PlayerDataService::Instance().AddRuby(engine::NumberIn(Only(words)), false); }

void EnterLavaQuest() {
    EventService::Instance().RegisterRevivePopup(EventName::LavaQuest);
    StartPlay(
        GlobalService::Instance().CurrentSongPlay(),
        {.mode = GAME_PLAY_MODE::LAVA_QUEST, .from = "script", .theme = "DEFAULT", .transition = PlayTransition::None});
}

void ShowPackage() {
    engine::Entity& canvas = engine::Create("Package");
    canvas.Add<engine::Canvas>().sortingOrder = 50;
    const engine::Entity& popup =
        engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/losing/RevivePackage"), &canvas);
    const int count = ConfigManager::Instance().GameConfigsFrb().FreeReviveCount();
    HeartGroup& hearts = *popup.GetBelow<HeartGroup>();
    hearts.SetMax(count);
    hearts.SetValue(0);
    popup.Get<ExtraRevivePackageManager>()->OnRewarded += {hearts, [&hearts, count] { hearts.SetValue(count); }};
}

void ArrangeRevive(Words words) {
    static const std::map<std::string, void (*)()> cases{
        {"song-race", [] { InScene<GamePlayCore>()->IsFreeReviveSongRace = true; }},
        {"lava-quest", &EnterLavaQuest},
        {"extra-tile", [] { InScene<ReviveTile>()->tileVS->SetState(ReviveTile::kExtraRevives); }},
        {"free-tile", [] { InScene<FreeReviveTile>()->Show(); }},
        {"package", &ShowPackage}};
    cases.at(Only(words))();
}

AT_LOAD(engine::AddScriptCommand("coins", &GiveCoins) && engine::AddScriptCommand("diamonds", &GiveDiamonds) &&
        engine::AddScriptCommand("revive", &ArrangeRevive));

}  // namespace
}  // namespace game
