#include "engine/scene/World.h"

int main() { engine::TheWorld(); }
