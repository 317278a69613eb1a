#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/signals/Listening.h"

namespace game::vellotap {

class PlayerHealthView;

// The life of one play.
class PlayerHealthModel {
public:
    explicit PlayerHealthModel(int maxHp) : _currentHp(maxHp), _maxHp(maxHp) {}
    int CurrentHp() const { return _currentHp; }
    int MaxHp() const { return _maxHp; }
    bool IsDead() const { return _currentHp < 1; }
    void TakeDamage(int amount) { Set(std::max(0, _currentHp - amount)); }
    void Heal(int amount) { Set(std::min(_maxHp, _currentHp + amount)); }
    engine::Event<int, int> OnHealthChanged;  // now, and at most; also when nothing changed

private:
    void Set(int hp) {
        _currentHp = hp;
        OnHealthChanged(_currentHp, _maxHp);
    }
    int _currentHp, _maxHp;
};

// Shows the life, and tells the play of it.
class PlayerHealthPresenter : Listening {
public:
    PlayerHealthPresenter(std::shared_ptr<PlayerHealthModel> model, engine::Ref<PlayerHealthView> view);
    ~PlayerHealthPresenter() { Dispose(); }
    PlayerHealthPresenter(const PlayerHealthPresenter&) = delete;
    PlayerHealthPresenter& operator=(const PlayerHealthPresenter&) = delete;
    void Dispose();
    void TakeDamage(int amount) { _model->TakeDamage(amount); }
    void Heal(int amount) { _model->Heal(amount); }
    engine::Event<int> OnActionHealthChanged;

private:
    void OnChanged(int current, int max);
    std::shared_ptr<PlayerHealthModel> _model;
    engine::Ref<PlayerHealthView> _view;
};

}  // namespace game::vellotap
