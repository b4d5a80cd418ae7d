#pragma once

#include <algorithm>
#include <memory>
#include <vector>

// Drawing objects of one kind by what they look like, each with a count of its holders.
template <class Object, class Key>
class SharedObjects {
public:
    // The object of this key, with one holder more. make(object) fills a new one; none when it answers false.
    template <class Make>
    Object* Get(const Key& key, Make make) {
        if (Entry* entry = Find([&](const Entry& e) { return e.key == key; })) {
            ++entry->holders;
            return entry->object.get();
        }
        auto object = std::make_unique<Object>();
        if (!make(*object)) return nullptr;
        m_entries.push_back({key, std::move(object), 1});
        return m_entries.back().object.get();
    }

    int AddHolders(const Object* object, int count) {
        Entry* entry = FindObject(object);
        if (entry) entry->holders += count;
        return entry != nullptr;
    }

    int Release(const Object* object) {
        Entry* entry = FindObject(object);
        if (!entry) return 0;
        if (--entry->holders <= 0) m_entries.erase(m_entries.begin() + (entry - m_entries.data()));
        return 1;
    }

    int Release(const Key& key) {
        Entry* entry = Find([&](const Entry& e) { return e.key == key; });
        return entry ? Release(entry->object.get()) : 0;
    }

    void Clear() { m_entries.clear(); }

private:
    struct Entry {
        Key key;
        std::unique_ptr<Object> object;
        int holders;
    };

    template <class Test>
    Entry* Find(Test test) {
        const auto found = std::find_if(m_entries.begin(), m_entries.end(), test);
        return found == m_entries.end() ? nullptr : &*found;
    }
    Entry* FindObject(const Object* object) {
        return Find([&](const Entry& e) { return e.object.get() == object; });
    }

    std::vector<Entry> m_entries;
};
