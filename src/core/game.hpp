#pragma once
#include "engine/engine.hpp"

// The names of the engine that nearly every class of the game writes.
using engine::Component;
using engine::Describe;
using engine::Handle;
using engine::nextFrame;
using engine::Object;
using engine::Observable;
using engine::ReactiveProperty;
using engine::Routine;
using engine::Scope;
using engine::seconds;
using engine::Subject;
using engine::Subscription;
using engine::Task;
using engine::until;
using engine::Vec2;
using engine::Vec3;
