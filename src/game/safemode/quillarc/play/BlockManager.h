#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

class Block;
class RoadController;
struct CollisionEvent;

struct RowBlock {
    bool isBreak = false;
    std::vector<engine::Ref<Block>> blocks;  // by lane
};

// The wall: two rows of six blocks. When glass breaks, its row goes, the rest moves down, and a new row comes on top.
class BlockManager final : public Listener {
public:
    engine::Ref<Block> _blockPrefab;
    engine::Ref<RoadController> _road;  // carries the rows

    const std::vector<RowBlock>& Rows() const { return _rowBlocks; }  // also broken ones, in the order they came
    DESCRIBED(BlockManager, _blockPrefab, _road)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void SetUp(const SongDataRef& songData);
    void SpawnInitialRows();
    void GenerateRow(int rowIndex);
    Block& MakeBlock(int lane, int rowIndex);
    void OnBreak(const CollisionEvent& collisionEvent);
    void MoveDown();
    void JoinWall();
    engine::Vec2 CalculateBlockSize() const;

    MidiDataRef _midiData;
    engine::Vec2 _screenSize{0}, _blockSize{0};
    int _rowCount = 0;  // broken so far
    std::vector<RowBlock> _rowBlocks;
    std::vector<engine::Ref<Block>> _newBlocks;  // not yet carried by the road
    engine::Tween _moving;
};

}  // namespace game::quillarc
