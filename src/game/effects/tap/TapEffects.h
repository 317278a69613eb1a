#pragma once
#include <variant>

#include "engine/base/math/Math.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"
#include "game/gameplay/judging/HitPrecision.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

class GamePlayTapEffect;

enum class TapEffectType : int {
    ShortTile = 0,
    MoodChangeTile = 1,
    TileFlick = 2,
    TileStrong = 3,
    Explosion = 4,
    LongNoteIdle = 5,
    TileFever = 6,
    TileAllLaneStrong = 7,
    TileCollect = 8,
    Convergence = 9,
    AllLaneFlick = 10,
};
DESCRIBED_ENUM(TapEffectType, ShortTile, MoodChangeTile, TileFlick, TileStrong, Explosion, LongNoteIdle, TileFever,
               TileAllLaneStrong, TileCollect, Convergence, AllLaneFlick)
inline constexpr int kTapEffectTypes = 11;

// The template of one kind of tap effect, and how long it plays.
struct TapEffectData {
    engine::Ref<GamePlayTapEffect> Prefab;
    float EffectDuration = 0;  // seconds
    DESCRIBED(TapEffectData, Prefab, EffectDuration)
};

// The table of tap effects. The play scene has one; a theme's own entries go before those.
class GameplayTapEffectConfig : public engine::Asset {
public:
    std::map<TapEffectType, TapEffectData> TapEffectDict;

    // Absent with a warning for a kind without an entry, and silently for one whose template is switched off.
    std::optional<TapEffectData> TryGetTapEffect(TapEffectType type) const;
    static bool IsTapEffectPrefabEnable(const GamePlayTapEffect* prefab);
    DESCRIBED(GameplayTapEffectConfig, TapEffectDict)
};

// What a flash is set up with.
struct TapEffectSetupData {
    engine::Ref<engine::SpriteRenderer> TargetSprite;
    engine::Color Color;
    std::optional<engine::Vec3> OverridePosition;  // drawn there instead of over the tile
    game::HitPrecision HitPrecision = game::HitPrecision::PERFECT;
};

// Whatever an effect can be set up with; a number is the height of a tile. Each kind ignores what it does not know.
using TapEffectInput = std::variant<TapEffectSetupData, OnTileHit_PointerDownArgs, TileBase*, engine::SpriteRenderer*,
                                    engine::Entity*, float>;
TileBase* TileOf(const TapEffectInput& data);  // null when it is something else

class IGameplayTapEffect {
public:
    virtual ~IGameplayTapEffect() = default;
    virtual void PlayEffect(float duration) = 0;
    virtual void ResetState() = 0;  // stops it and, as a rule, deactivates it, which returns it to its pool
    virtual void SetUp(const TapEffectInput& data) = 0;
};

// The base of all pooled effects that a hit can show.
class GamePlayTapEffect : public engine::Component, public IGameplayTapEffect {
public:
    engine::Event<GamePlayTapEffect&> OnComplete;

    void SetUp(const TapEffectInput&) override {}
    DESCRIBED(GamePlayTapEffect)

protected:
    void Complete() { OnComplete(*this); }
    engine::Routine CompleteAfter(engine::Wait wait);
};

}  // namespace game
