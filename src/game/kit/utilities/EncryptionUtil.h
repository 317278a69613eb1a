#pragma once
#include <concepts>
#include <random>

namespace game {

// Masks 32-bit and 64-bit numbers with a random key, so that a search of the memory does not find them.
// It keeps no secrets: the key lies beside the value. Unused in the game.
struct EncryptionUtil {
    template <std::integral Number>
    struct Masked {
        Number value = 0, key = 0;  // zeros stand for the number 0
    };

    template <std::integral Number>
    static Masked<Number> Mask(Number plain) {
        thread_local std::mt19937_64 keys{
            std::random_device()()};                       // not the game's chance, which plays are seeded with
        const auto key = static_cast<Number>(keys() | 1);  // a key of 0 would mask nothing
        return {static_cast<Number>(plain ^ key), key};
    }

    template <std::integral Number>
    static Number Unmask(Masked<Number> masked) {
        return static_cast<Number>(masked.value ^ masked.key);
    }
};

}  // namespace game
