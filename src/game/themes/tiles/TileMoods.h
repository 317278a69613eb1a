#pragma once
// Pieces of a theme's tiles that change with the mood.
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class SpriteGradient;
class TileBase;

// Base of them. A tile that leaves the pool takes the current mood, unless a new one comes at once.
class TileMoodHandler : public engine::Component {
public:
    float _delayTime = 0.05f;
    DESCRIBED(TileMoodHandler, _delayTime)

protected:
    void OnCreated() override;
    void OnEnabled() override { Start(CatchUp()); }
    virtual void Apply(int mood) const = 0;  // what has no entry for it stays as it is

private:
    void OnMoodChange(const Message& message);
    engine::Routine CatchUp();

    MessageSubscriptions messages_;
    bool _isInitialized = false;
};

struct SpriteMoodChangeMapping {
    engine::Ref<engine::SpriteRenderer> Renderer;
    std::map<int, engine::Ref<engine::Sprite>> SpriteMoodMapping;
    DESCRIBED(SpriteMoodChangeMapping, Renderer, SpriteMoodMapping)
};

class TileVisualOnMoodChangeHandler : public TileMoodHandler {
public:
    engine::Ref<TileBase> _tileBase;  // is fitted to its lane anew
    std::vector<SpriteMoodChangeMapping> _tileSpriteMoodMapping;
    DESCRIBED(TileVisualOnMoodChangeHandler, _tileBase, _tileSpriteMoodMapping)

protected:
    void Apply(int mood) const override;
};

struct MoodColorPair {
    engine::Color top, bottom;
    DESCRIBED(MoodColorPair, top, bottom)
};

struct GradientMoodMapping {
    engine::Ref<game::SpriteGradient> SpriteGradient;
    std::map<int, MoodColorPair> MoodToColors;
    DESCRIBED(GradientMoodMapping, SpriteGradient, MoodToColors)
};

class TileGradientOnMoodChangeHandler : public TileMoodHandler {
public:
    std::vector<GradientMoodMapping> _gradientMoodMappings;
    DESCRIBED(TileGradientOnMoodChangeHandler, _gradientMoodMappings)

protected:
    void OnCreated() override;
    void Apply(int mood) const override;
};

// Says how wide the outline within a sprite is. Its shader knows by itself how large the picture is.
class InnerSpriteOutline : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;  // none: the one beside it
    int padding = -1;                                     // pixels; below 0 the shader's own
    void AddTexturePadding();                             // overlays call it when they have taken a tile's shape
    DESCRIBED(InnerSpriteOutline, _spriteRenderer, padding, AddTexturePadding)
};

}  // namespace game
