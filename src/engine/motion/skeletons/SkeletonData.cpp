#include "engine/motion/skeletons/SkeletonData.h"
