#include "engine/ui/layout/RowLayout.h"
