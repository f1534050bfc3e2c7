/*
 * Defines the component whose inline Setup writes both labels of a title.
 */
#include "story/sub_title.h"

DEFINE_COMPONENT(SubTitle)
