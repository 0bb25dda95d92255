#include "engine/template.hpp"
#include "engine/class.hpp"
#include <algorithm>
#include <set>
#include <stdexcept>

namespace engine {

namespace {

/// One line of the text.
struct Row {
    int line;
    std::size_t depth;
    std::vector<std::string> words;
    Object* object = nullptr;       ///< that it names, or that its component belongs to
    Component* component = nullptr; ///< of a row that begins with "+"
    bool isRecord() const { return words[0] == "-"; }
};

class Reader {
public:
    Reader(std::string file, const Template::Others& others) : _file(std::move(file)), _others(others) {}

    std::unique_ptr<Object> read(std::string_view text) {
        split(text);
        for (auto& row : _rows) place(row);
        if (!_root) fail(_line, "is empty");
        // References may name what stands further down, so fields wait until the tree stands.
        for (std::size_t i = 0; i < _rows.size();)
            if (_rows[i].component)
                i = writeFields(i, _rows[i].component, _rows[i].component->type(), 2);
            else
                ++i;
        return std::move(_root);
    }

private:
    [[noreturn]] void fail(int line, std::string what) {
        std::ranges::replace(what, '\n', ' '); // one line, whatever it quotes
        throw std::runtime_error(_file + ":" + std::to_string(line) + ": " + what);
    }

    void split(std::string_view text) {
        while (!text.empty()) {
            auto end = std::min(text.find('\n'), text.size());
            auto line = text.substr(0, end);
            text.remove_prefix(std::min(end + 1, text.size()));
            ++_line;
            if (line.ends_with('\r')) line.remove_suffix(1);
            auto depth = line.find_first_not_of(' ');
            if (depth == line.npos || line[depth] == '#') continue;
            if (line[depth] == '\t') fail(_line, "is indented with a tab");
            _rows.push_back({_line, depth, words(line.substr(depth))});
        }
    }

    std::vector<std::string> words(std::string_view line) {
        std::vector<std::string> found;
        bool quoted = false, inWord = false;
        for (std::size_t i = 0; i < line.size(); ++i) {
            char c = line[i];
            if (c == ' ' && !quoted) {
                inWord = false;
                continue;
            }
            if (!inWord) found.emplace_back(), inWord = true;
            if (c == '"') {
                quoted = !quoted;
            } else if (c == '\\' && quoted && i + 1 < line.size()) {
                char next = line[++i];
                found.back() += next == 'n' ? '\n' : next;
            } else
                found.back() += c;
        }
        if (quoted) fail(_line, "a quote isn't closed");
        return found;
    }

    /// Makes the row's object or component, below the rows that hold it.
    void place(Row& row) {
        while (!_open.empty() && _open.back()->depth >= row.depth) _open.pop_back();
        Row* above = _open.empty() ? nullptr : _open.back();
        _open.push_back(&row);
        if (row.isRecord()) {
            if (!above || (!above->component && !above->isRecord()))
                fail(row.line, "a record stands below a component");
        } else if (row.words[0] == "+") {
            if (!above || above->component || above->isRecord()) fail(row.line, "a component stands below an object");
            row.object = above->object;
            row.component = component(row, *above->object);
        } else {
            if (!above && _root) fail(row.line, "a template has one root");
            if (above && (above->component || above->isRecord())) fail(row.line, "an object stands below an object");
            row.object = object(row, above ? above->object : nullptr);
        }
    }

    Component* component(const Row& row, Object& object) {
        std::string name = row.words.size() > 1 ? row.words[1] : "";
        const Class* type = Class::find(name);
        if (!type) fail(row.line, "no component is named '" + name + "'");
        if (_borrowed.contains(&object))
            for (auto& c : object.components())
                if (&c->type() == type) return c.get();
        return object.add(*type);
    }

    Object* object(const Row& row, Object* parent) {
        const std::string& name = row.words[0];
        std::size_t first = 1;
        Object* made = nullptr;
        if (row.words.size() > 2 && row.words[1] == "=") {
            const Template* other = _others ? _others(row.words[2]) : nullptr;
            if (!other) fail(row.line, "there is no template '" + row.words[2] + "'");
            if (!parent) _root = std::make_unique<Object>(nullptr), parent = _root.get();
            made = other->make(*parent);
            made->each([this](Object& o) { _borrowed.insert(&o); });
            first = 3;
        } else if (!parent) {
            _root = std::make_unique<Object>(nullptr);
            made = _root.get();
        } else {
            if (_borrowed.contains(parent))
                for (auto& child : parent->children())
                    if (child->name == name) made = child.get();
            if (!made) made = parent->create(name);
        }
        made->name = name;
        for (std::size_t i = first; i < row.words.size(); ++i)
            if (auto [key, value] = pair(row, i); !setPlace(*made, key, value))
                fail(row.line, "can't read '" + row.words[i] + "'");
        return made;
    }

    static bool setPlace(Object& object, std::string_view key, std::string_view value) {
        bool on;
        if (key == "active") return readText(value, on) && (object.setActive(on), true);
        Vec3 v;
        if (!readText(value, v)) return false;
        if (key == "pos")
            object.setPosition(v);
        else if (key == "scale")
            object.setScale(v);
        else if (key == "rot")
            object.setRotation(v);
        else
            return false;
        return true;
    }

    /// Writes the fields of the row at `at`, then the records below it. Gives the next row that isn't its own.
    std::size_t writeFields(std::size_t at, void* to, const Class& type, std::size_t firstWord) {
        const Row& row = _rows[at];
        for (std::size_t i = firstWord; i < row.words.size(); ++i) {
            auto [key, value] = pair(row, i);
            const Field& f = field(row, type, key);
            if (!f.type->read(f.in(to), value, *_root))
                fail(row.line, "'" + std::string(value) + "' doesn't fit " + f.name);
        }
        std::size_t next = at + 1;
        while (next < _rows.size() && _rows[next].depth > row.depth && _rows[next].isRecord()) {
            const Row& record = _rows[next];
            const Field& f = field(record, type, record.words.size() > 1 ? record.words[1] : "");
            const Type* item = f.type->item ? f.type->item : f.type;
            if (!item->record) fail(record.line, std::string(f.name) + " holds no records");
            void* place = f.in(to);
            next = writeFields(next, f.type->item ? f.type->append(place) : place, *item->record, 2);
        }
        return next;
    }

    std::pair<std::string_view, std::string_view> pair(const Row& row, std::size_t word) {
        std::string_view text = row.words[word];
        auto equals = text.find('=');
        if (equals == text.npos) fail(row.line, "'" + row.words[word] + "' isn't name=value");
        return {text.substr(0, equals), text.substr(equals + 1)};
    }

    const Field& field(const Row& row, const Class& type, std::string_view name) {
        const Field* found = type.field(name);
        if (!found) fail(row.line, type.name + " has no field '" + std::string(name) + "'");
        return *found;
    }

    std::string _file;
    const Template::Others& _others;
    int _line = 0;
    std::vector<Row> _rows;
    std::vector<Row*> _open; ///< the rows that hold the next one
    std::unique_ptr<Object> _root;
    std::set<const Object*> _borrowed; ///< from other templates: rows write into them
};

} // namespace

Template::Template(std::string_view text, std::string file, const Others& others)
    : _root(Reader(std::move(file), others).read(text)) {}

} // namespace engine
