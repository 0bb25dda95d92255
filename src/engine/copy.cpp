#include "engine/type_of.hpp"

namespace engine {

/// Copies a tree in three steps: all objects and components, so that whatever a field refers to has its twin; then the
/// fields; then the hooks.
class Copy {
public:
    Copy(World* world, bool (*keeps)(const Component&)) : _world(world), _keeps(keeps) {}

    std::unique_ptr<Object> of(const Object& from, Object* parent) {
        auto to = std::make_unique<Object>(_world);
        from._twin = to.get();
        to->name = from.name;
        to->_parent = parent;
        to->_position = from._position, to->_scale = from._scale, to->_rotation = from._rotation;
        to->_active = from._active;
        to->_components.reserve(from._components.size());
        for (auto& component : from._components) {
            if (_keeps && !_keeps(*component)) {
                component->_twin = &leftOut();
                continue;
            }
            Component* twin = to->_components.emplace_back(component->_type->make()).get();
            twin->_object = to.get();
            twin->_type = component->_type;
            twin->_enabled = component->_enabled;
            component->_twin = twin;
        }
        to->_children.reserve(from._children.size());
        for (auto& child : from._children) to->_children.push_back(of(*child, to.get()));
        return to;
    }

    void fill(const Object& from) {
        for (auto& component : from._components) {
            if (component->_twin == &leftOut()) continue;
            component->_type->copyFields(component.get(), component->_twin);
            component->_twin->onWritten();
        }
        for (auto& child : from._children) fill(*child);
    }

    void forget(const Object& from) {
        from._twin = nullptr;
        for (auto& component : from._components) component->_twin = nullptr;
        for (auto& child : from._children) forget(*child);
    }

    static Component* twin(const Component* of) {
        if (!of->_twin) return const_cast<Component*>(of);
        return of->_twin == &leftOut() ? nullptr : of->_twin;
    }
    static Object* twin(const Object* of) { return of->_twin ? of->_twin : const_cast<Object*>(of); }

private:
    static Component& leftOut() {
        static Component one;
        return one;
    }
    World* _world;
    bool (*_keeps)(const Component&);
};

Component* detail::twinOf(const Component* component) { return Copy::twin(component); }
Object* detail::twinOf(const Object* object) { return Copy::twin(object); }

Object* Object::copy(Object& parent, bool (*keeps)(const Component&)) const {
    Copy copy(parent._world, keeps);
    Object* made = parent._children.emplace_back(copy.of(*this, &parent)).get();
    copy.fill(*this);
    copy.forget(*this);
    parent.touch();
    made->refresh();
    return made;
}

} // namespace engine
