#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game {

class GameplayProgressBar;
class ITileProvider;
class IncreaseScoreInGame;
class TileBase;

// A part of a song is skipped: a camera of its own races over a stream of plain tiles while the score counts up.
class SkipTileEffect : public engine::Component {
public:
    struct Run {
        float duration = 30;  // seconds
        float speed = 100;    // of the camera, units a second
        int star = 3, score = 1500;
        float cameraSpeed = 0, scale = 1;  // of the play
    };
    static SkipTileEffect* Instance();  // of this scene, if it has one

    engine::Event<float> OnUpdate;  // progress, 0 to 1
    engine::Event<> OnCompleted;

    engine::Ref<engine::Entity> startPosition, tilesParent, particleEffect;
    engine::Ref<engine::Camera> effectCamera;
    engine::Ref<GameplayProgressBar> starCrownBar;
    engine::Ref<IncreaseScoreInGame> scoreInGame;
    int poolCount = 10;
    float outroTime = 2;  // seconds without new tiles

    void Setup(const Run& run, ITileProvider& provider);
    void Play();

    DESCRIBED(SkipTileEffect, startPosition, tilesParent, particleEffect, effectCamera, starCrownBar, scoreInGame,
              poolCount, outroTime)

private:
    using Tiles = std::vector<engine::Ref<TileBase>>;
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void PlaceTile();
    void DropTiles();
    static int GetLaneForTile(int previous);

    Run run_;
    Tiles poolTiles, activeTiles;
    engine::Ref<TileBase> lastTile;
    int tileIndex = 0;
    int previousLane = 0;
    float timer = 0;
    bool isPlaying = false;
};

}  // namespace game
