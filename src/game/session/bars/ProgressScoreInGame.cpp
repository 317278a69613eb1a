#include "game/session/bars/ProgressScoreInGame.h"

#include "engine/base/text/Format.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/text/Markup.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/LocalizationData.h"

namespace game {

void ProgressScoreInGame::Init(const std::string& id, const std::string& name, int score) {
    currId = id;
    Owner().SetActive(true);
    const bool isPlayer = id.empty() || id == PlayerDataService::Instance().GetPlayerData().facebook_id;
    lbName->text = isPlayer ? LocalizationData::Get("569") : engine::PlainName(name);
    lbScore->text = engine::FormatNumber(score, "N0");
}

void ProgressScoreInGame::AddAvatar(engine::Ref<engine::Sprite> sprite) {
    constexpr float kSize = 69;  // pixels, for every picture: it must end before the name begins
    if (!sprite || !avatar) return;
    const engine::Vec2 size = sprite->Size();
    avatar->Owner().SetLocalScale({kSize / size.x, kSize / size.y, 0});
    avatar->sprite = sprite;
}

}  // namespace game
