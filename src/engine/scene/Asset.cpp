#include "engine/scene/Asset.h"
