#pragma once
namespace engine {
class Entity;
}

namespace game {

// The main game as a whole. A small game takes its place: the scene stack, the views and the scopes of its features end
// with all that is open, and are built anew when the player comes home.
class MainGame {
public:
    static void Leave();
    static bool IsThere();
    // Builds home as after any start. `cover` is what the player sees until then; it goes when home stands.
    static void ReturnHome(engine::Entity& cover);
    static void OpenHome();  // once the scene stack is there again
};

}  // namespace game
