#pragma once
#include "engine/draw/Renderer.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class TileBase;

// The base of what gives a tile the look of the mood. A tile that leaves the pool takes the current mood, unless a new
// one comes at once.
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

// Gives parts of a tile the picture of the mood.
class TileVisualOnMoodChangeHandler : public TileMoodHandler {
public:
    engine::Ref<TileBase> _tileBase;  // is fitted to its lane anew
    std::vector<SpriteMoodChangeMapping> _tileSpriteMoodMapping;
    DESCRIBED(TileVisualOnMoodChangeHandler, _tileBase, _tileSpriteMoodMapping)

protected:
    void Apply(int mood) const override;
};

}  // namespace game
