/*
 * Builds the wall from pooled blocks and moves it down row by row. A loaded song clears the old
 * wall and spawns the first rows; a break returns a whole row to the pool, adds one at the top and
 * lowers the road by one block. Blocks know their row by its index in _rowBlocks, so broken rows
 * stay there, emptied, and the indices remain valid. New blocks wait in _newBlocks until JoinWall
 * hands them to the road.
 */
#include "game/safemode/quillarc/play/BlockManager.h"

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/play/Block.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/PlayPool.h"
#include "game/safemode/quillarc/play/RoadController.h"

namespace game::quillarc {
namespace {

constexpr int kLanes = GameController::LANE_COUNT;
constexpr float kBrick = 0.7f;  // part of all blocks
int DrawHits() { return engine::TheRandom().Int(1, 7); }

}  // namespace

void BlockManager::OnEnabled() {
    Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &BlockManager::SetUp}));
    Listen(EventManager::SubscribeBlockBreak({this, &BlockManager::OnBreak}));
}
void BlockManager::OnFirstFrame() {
    _screenSize = GameController::ScreenSize();
    // SetUp places the blocks by these sizes, so the song must be loaded after this has run.
    _blockSize = CalculateBlockSize();
}
engine::Vec2 BlockManager::CalculateBlockSize() const { return engine::Vec2(_screenSize.x / kLanes); }

// A second song begins with a new wall.
void BlockManager::SetUp(const SongDataRef& songData) {
    _moving.Complete();
    for (const RowBlock& row : _rowBlocks) {
        for (const engine::Ref<Block>& block : row.blocks) Rest(*block);
    }
    _midiData = songData->safeModeMidiData;
    _rowCount = 0;
    _rowBlocks.clear();
    if (_road) _road->Owner().SetLocalPosition(engine::Vec3(0));
    SpawnInitialRows();
}

void BlockManager::SpawnInitialRows() {
    const int rows = std::min(static_cast<int>(_midiData->allNotes.size()), GameController::INIT_ROW);
    // From the bottom up, so that a lower row gets a lower index; bullets rely on this to hit the
    // lowest row first.
    for (int row = rows - 1; row >= 0; --row) GenerateRow(row);
    JoinWall();
}

void BlockManager::GenerateRow(int rowIndex) {
    RowBlock row;
    for (int lane = 0; lane < kLanes; ++lane) {
        Block& block = MakeBlock(lane, rowIndex);
        block.SetUp(engine::TheRandom().Chance(kBrick) ? 0 : DrawHits());
        row.blocks.emplace_back(&block);
    }
    const auto isTarget = [](const engine::Ref<Block>& block) { return block->IsTarget(); };
    // With 0.7 for brick, about 12 in 100 rows of six (0.7 to the sixth) would come without glass
    // and could hardly be broken.
    if (std::ranges::none_of(row.blocks, isTarget)) engine::TheRandom().Pick(row.blocks)->SetUp(DrawHits());
    _rowBlocks.push_back(std::move(row));
}

Block& BlockManager::MakeBlock(int lane, int rowIndex) {
    const float top = _screenSize.y / 2 - GameController::TOP_OFFSET;
    // On a screen 6 wide and 10 high, blocks measure 1 and the top is at 3.5, so row 0 has its
    // middle at 3 and row 1 at 2.
    const float y = top - _blockSize.y * (static_cast<float>(rowIndex) + 0.5f);
    Block& block = *Spawn(_blockPrefab, {GameController::LaneX(lane), y, 0});
    block.UpdateSize(_blockSize.x);
    block.lane = lane;
    block.indexRow = static_cast<int>(_rowBlocks.size());
    block.Appear();
    _newBlocks.emplace_back(&block);
    return block;
}

void BlockManager::OnBreak(const CollisionEvent& collisionEvent) {
    RowBlock& row = _rowBlocks.at(static_cast<std::size_t>(collisionEvent.indexRow));
    if (std::exchange(row.isBreak, true)) return;
    // Taking the blocks out of the row keeps SetUp from returning them a second time. Don't use
    // row after MoveDown, which may reallocate _rowBlocks.
    for (const engine::Ref<Block>& block : std::exchange(row.blocks, {})) block->Break();
    MoveDown();
}

void BlockManager::MoveDown() {
    _moving.Complete();
    ++_rowCount;
    GenerateRow(0);
    if (!_road) return;
    // Counted from the start and not from the present place, so that no errors add up.
    const float y = -_blockSize.y * static_cast<float>(_rowCount);
    _moving = engine::MoveLocalYTo(_road->Owner(), y, GameController::TIME_ANIMATION)
                  .OnComplete({this, &BlockManager::JoinWall});
}

// Only once the wall stands still: a row that joins it in mid-move is off by a few pixels for good.
void BlockManager::JoinWall() {
    for (const engine::Ref<Block>& block : std::exchange(_newBlocks, {})) {
        if (block && _road) block->Owner().SetParent(&_road->Owner());
    }
}

}  // namespace game::quillarc
