#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class GamePlayCore;
class IPostGameplayHandler;
class TileBase;

// Has a round stored once its last tile is settled. The sound goes on for some seconds: who leaves meanwhile, or is cut
// off, has won all the same.
class WonRound : public Listener, public Injected<WonRound> {
public:
    void Construct(IPostGameplayHandler* handler) { handler_ = handler; }
    DESCRIBED(WonRound)

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    bool IsWon() const;

    engine::Ref<GamePlayCore> core_;
    IPostGameplayHandler* handler_ = nullptr;
    std::set<const TileBase*> settled_;  // hit, and held as long as they were: nothing more comes of them
    bool isStored_ = false;
};

}  // namespace game
