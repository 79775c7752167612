#!/usr/bin/env python3
"""Plays the market's economy from the lists in Scriptables/ and checks them.

    python3 simulate.py             milestones, income, what pays, and all checks; exit code 1 when a check fails
    python3 simulate.py --diary     also what an active player buys, and when

Arrivals, shopping lists, stock, freshness, tills, moods, patience and prices follow the game's own rules. Distances, taps,
quests and events are estimates: the tables in capitals below. Needs Python 3 and nothing else.
"""
import heapq, json, math, random, re, sys
from collections import Counter, defaultdict, deque
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

DATA = Path(__file__).resolve().parent / 'Scriptables'
GROUPS = ('NONE FRUITS_AND_VEGETABLES NUTRIENTS BACKERY FLOWERS DAIRY DRINKS SNACKS CANDIES MEAT_AND_FISH FROZEN CANNED COSMETICS '
          'PET BABY HOUSEHOLD CAMPAIGN').split()
FRUIT, BREAD, CAMPAIGN = 1, 3, 16
GOODS = 'WOOD POWER GLAS ICE METAL'.split()
POINTS = 25                                               # loyalty points for one of the goods; a coin is worth 100

# ---- Rules the program holds (change them there first) ----
PEOPLE = [(1, 1), (1, 2), (2, 0), (2, 1), (3, 0), (4, 1), (4, 1), (4, 1), (6, 1), (5, 1), (5, 0), (3, 1), (5, 1), (1, 1)]   # first level, age
SAD = [(2, 2), (2, 3), (3, 5), (3, 5), (3, 5)]            # customers a minute in an unhappy market, by its level and that of the car park
GLAD = [(5, 5), (7, 8), (9, 10), (9, 10), (9, 10)]        # the same in a happy one
CARE = {'NONE': (0, 0.5), 'MEDIUM': (1, 1.0), 'STRONG': (2, 2.0)}
NIGHT_PAY = (10, 20, 30, 40, 50)                          # money for an hour away
PILE, BAKING, CROWD = 150, 75, 13                         # reward for an angry customer's rubbish; price of the baking game; people per level

# ---- Estimates ----
STREET, AISLE = (0, 12, 14, 18, 20, 22), (0, 2.5, 3.5, 5, 5.5, 7)      # way to the door and from shelf to shelf, by level
STEP_ON, PASS = 0.2, 0.4                                  # chance to walk over a piece of rubbish, past a decoration
MENUS = 0.12                                              # minutes in menus for each minute in the market
# A player: minutes and visits a day, seconds for a tap and before the next, refills half-empty shelves, replaces spoilt goods, share of
# rubbish tidied, fill at which a till is emptied, seconds between purchases and until new employees get work, minutes for a quest,
# share of events won, good loaves in a baking game, buys at random.
HABITS = {kind: dict(zip('minutes visits tap pause tops_up fresh cleans till every hires quest wins bakes wild'.split(), values)) for kind, values in {
    'active':   (15, 4, 1.3, 0, True, True, 1.0, 0.5, 15, 20, (5, 9), 0.7, 10, False),
    'lazy':     (6, 3, 2.0, 5, False, True, 0.3, 0.8, 90, 240, (8, 14), 0.4, 6, False),
    'careless': (10, 2, 2.0, 12, False, False, 0.05, 1.0, 60, 900, (12, 20), 0.2, 3, True)}.items()}
MILESTONES = ['level 2', 'level 3', 'level 4', 'level 5', 'everything']


def load(name):
    # Lists may have comment lines.
    return json.loads(re.sub(r'(?m)^ *//.*', '', (DATA / f'{name}.json').read_text(encoding='utf-8')))


def part(record, letter):
    """The number behind a letter of an ID: 2 for the m of Shelf_g3_m2_l1."""
    return next((int(p[1:]) for p in record.split('_')[1:] if p[0] == letter and p[1:].isdigit()), 0)


class Catalogue:
    def __init__(self):
        self.products = {p['ID']: p for p in load('Products')}
        supply = {i: part(s['ID'], 'l') for s in load('Suppliers') for i in s['NewProducts']}
        for i, p in self.products.items():
            p['group'], p['index'], p['supply'], p['retail'] = part(i, 'g'), int(i.split('_')[-1]), supply.get(i, 0), p['Price'] * p['RetailFactor']
        self.opens = {g: min(p['Level'] for p in self.products.values() if p['group'] == g) for g in range(1, 17)}
        self.records = {r['ID']: r for name in 'Shelves Checkouts CartStations Carts StaffRooms Suppliers Parkings BakingStations'.split() for r in load(name)}
        self.people = [(c, *PEOPLE[part(c['ID'], 'g') - 1]) for c in load('Customers') if c['ID'].endswith('female')]
        self.markets = {m['Level']: m for m in load('Markets')}
        self.decors, self.presents, self.quests = load('Decors'), load('Presents'), load('Quests')
        self.tutorial = {q['Tag'][len('TUTORIAL_QUEST_'):]: q for q in load('TutorialQuests')}
        self.seed = load('LevelData')[0]['marketSeedMoney']

    def shelf(self, g, m, l):
        return self.records[f'Shelf_g{g}_m{m}_l{l}']

    def best_shelf(self, g, m):
        return self.shelf(g, m, 1).get('LevelMax', 2)

    def room(self, p, m, l):
        caps = self.shelf(p['group'], m, l)['Capacities']
        return caps[p['index'] - 1] if p['index'] <= len(caps) else caps[0]

    def top(self, name, m, l):
        return self.records[f'{name}_m{m}_l{l}'].get('LevelMax', 2)


class Shelf:
    __slots__ = 'product', 'stock', 'room', 'tired', 'spoilt'

    def __init__(self, product, room):
        self.product, self.stock, self.room, self.tired, self.spoilt = product, 0, room, 0, 0

    def fill(self, now):
        minute = 60 / (self.product['Degeneration'] or 1e-9)
        self.stock, self.tired, self.spoilt = self.room, now + 0.5 * minute, now + 0.75 * minute

    def value(self, now):
        return int(self.product['Price'] * self.stock * (1 if now < self.tired else 0.5 if now < self.spoilt else 0))


class Till:
    __slots__ = 'money', 'room', 'busy', 'staffed'

    def __init__(self, room):
        self.money, self.room, self.busy, self.staffed = 0, room, 0, False


class Customer:
    __slots__ = 'care', 'speed', 'start', 'patience', 'wants', 'mood', 'gain', 'cart', 'bare', 'dirt', 'decor', 'impulse', 'late', 'taken'


class Market:
    """The floor and the people on it. `now` is market time in seconds: it stands still in menus and between visits."""

    def __init__(self, cat, seed):
        self.cat, self.rnd, self.now, self.level = cat, random.Random(seed), 0.0, 1
        self.purse, self.stats = Counter(MONEY=cat.seed), Counter()
        self.shelves, self.of, self.misses = [], defaultdict(list), Counter()
        self.tills, self.decor = [Till(cat.records['Checkout_m1_l1']['Capacity'])], []
        self.ranks, self.better = dict(Checkout=1), Counter()                            # levels of structures, upgrades of product groups
        self.moods, self.leaving, self.queue, self.count, self.inside, self.carts_out = deque([0.0] * 20, 20), deque(), [], 0, 0, 0
        self.dirt, self.piles, self.old = 0, 0, [0, 0]                                   # rubbish of earlier visits annoys nobody
        self.staff, self.fillers, self.cleaners, self.baker = 0, [], [], False
        self.next_customer, self.next_job, self.next_bread = 0.0, 0.0, 0.0

    def at(self, when, what, who):
        self.count += 1
        heapq.heappush(self.queue, (when, self.count, what, who))

    def run(self, until):
        while True:
            first = min(self.next_customer, self.next_job, self.queue[0][0] if self.queue else until + 1)
            if first > until: break
            self.now = max(self.now, first)
            if first == self.next_customer: self.arrive()
            elif first == self.next_job: self.next_job = self.now + 5; self.work()
            else:
                _, _, what, who = heapq.heappop(self.queue)
                what(who)
        self.now = until

    # ---- customers ----

    def arrive(self):
        park, mood = self.ranks.get('Parking', 1) - 1, sum(self.moods) / 20
        slow, fast = 60 / SAD[self.level - 1][park], 60 / GLAD[self.level - 1][park]
        self.next_customer = self.now + slow + (fast - slow) * mood
        if self.inside >= CROWD * self.level: return
        kinds = [k for k in self.cat.people if k[1] <= self.level]
        kind, _, age = self.rnd.choice(kinds + kinds[:1] if self.level == 1 else kinds)
        c = Customer()
        c.care = [CARE[p] for p in kind['Preferences']]                                   # tidiness, swiftness, decoration, freshness
        hurry = c.care[1][0]
        c.speed = 0.5 if age == 2 else 0.75 + 0.25 * hurry
        c.start, c.patience = self.now + 1, self.level * 180 / (c.speed * (hurry + 1))
        c.mood, c.dirt, c.decor, c.taken, c.impulse, c.late = self.rnd.uniform(0.3, 0.4), 0, 0, 0, False, False
        size = 0 if self.level == 1 else 2 if age == 0 else 1
        self.write_list(c, kind['ShoppingList'], self.cat.records[f"Cart_m{self.level}_l{self.ranks.get('CartStation', 1)}_s{size}"]['Capacity'] + 5)
        c.cart = self.level > 1 and sum(w[1] for w in c.wants) > 5
        c.bare = c.cart and self.carts_out >= self.cat.records[f"CartStation_m{self.level}_l{self.ranks['CartStation']}"]['Capacity']
        c.cart = c.cart and not c.bare
        self.carts_out += c.cart; self.inside += 1
        self.stats['customers'] += 1; self.stats['no cart'] += c.bare
        self.at(self.now + 1 + STREET[self.level] / c.speed + 2 * c.cart, self.shop, c)

    def write_list(self, c, likes, room):
        rnd, offered = self.rnd, self.of or {'Product_g1_1'}
        likes = [i for i in likes if self.cat.products[i]['Level'] <= self.level]
        if self.level >= self.cat.opens[CAMPAIGN] and rnd.random() <= 0.33: likes.append(f'Product_g{CAMPAIGN}_1')
        rnd.shuffle(likes)
        missing = [i for i in likes if i not in offered][:rnd.randint(1, 2)]
        here = [i for i in likes if i in offered]
        here = here[:math.ceil(len(here) / 2)]
        here = here[:1 if len(here) < 3 else rnd.randint(1, len(here) - 1)]
        if missing: room //= 2
        c.wants = sorted(([i, rnd.randint(1, math.ceil(room / len(part_))), 0, 0] for part_ in (here, missing) for i in part_), key=lambda w: w[1])
        c.gain = 0.6 / max(1, len(c.wants) + sum(w[1] for w in c.wants))                  # wants: product, wanted, taken, tries

    def feel(self, c, change):
        c.mood = min(1.0, max(0.0, c.mood + change))

    def storms_out(self, c):
        waited = self.now - c.start
        if waited > c.patience / 2 and not c.late:
            c.late = True
            self.feel(c, -0.1 * c.care[1][1])
        if waited <= c.patience and c.mood > 0: return False
        self.feel(c, -0.25 * c.care[1][0])
        self.piles += 1; self.stats['stormed out'] += 1
        self.leave(c, True)
        return True

    def leave(self, c, counts):
        self.at(self.now + STREET[self.level] / c.speed, self.gone, c)
        if counts:
            self.leaving.append((self.now + 10, c.mood))
            while self.leaving[0][0] < self.now: self.leaving.popleft()
            self.moods.extendleft([sum(m for _, m in self.leaving) / len(self.leaving)] * 4)

    def gone(self, c):
        self.inside -= 1; self.carts_out -= c.cart

    def shop(self, c):
        if self.storms_out(c): return
        open_ = [w for w in c.wants if w[2] < w[1] and w[3] < 2]
        if open_ and not (c.bare and c.taken >= 5): self.at(self.now + AISLE[self.level] / c.speed, self.grab, (c, min(open_, key=lambda w: w[3])))
        elif c.taken: self.at(self.now + AISLE[self.level] / c.speed, self.pay, c)
        else: self.stats['left with nothing'] += 1; self.leave(c, False)

    def grab(self, who):
        c, wish = who
        if self.storms_out(c): return
        self.look_around(c)
        product = self.cat.products[wish[0]]
        shelf = max(self.of[wish[0]], key=lambda s: s.stock) if wish[0] in self.of else None
        if not shelf or not shelf.stock:
            self.feel(c, -0.025)
            wish[3] += 1 if shelf or any(s.product['group'] == product['group'] for s in self.shelves) else 2
            self.misses[wish[0]] += bool(shelf)
        else:
            self.dirt += self.rnd.random() < 0.1
            open_ = wish[1] - wish[2]
            got = 0 if self.now >= shelf.spoilt else min(shelf.stock, 1 if c.bare else open_)
            shelf.stock -= got; wish[2] += got; c.taken += got; wish[3] += 1
            if got and open_ - got == got: wish[1] = wish[2]                              # half of it is good enough
            self.feel(c, c.gain * got if got else -c.gain)
            if got and all(w[2] >= w[1] for w in c.wants): self.feel(c, c.gain)
        self.at(self.now + 2, self.shop, c)

    def look_around(self, c):
        for i, fresh_eyes in enumerate(self.decor):                                       # each piece delights each face once a visit
            if fresh_eyes > 0 and self.rnd.random() < PASS * fresh_eyes / (CROWD * self.level):
                self.decor[i] -= 1; c.decor += 1
                self.feel(c, 0.05 * c.care[2][1])
                full = [] if c.impulse or self.rnd.random() >= c.mood else [s for s in self.shelves if s.stock and self.now < s.tired]
                if full:
                    s = self.rnd.choice(full); s.stock -= 1
                    c.wants.append([s.product['ID'], 1, 1, 2]); c.taken += 1; c.impulse = True
        for _ in range(self.dirt + self.piles):
            if self.rnd.random() < STEP_ON / len(c.wants): c.dirt += 1; self.feel(c, -0.0375 * c.care[0][1])

    def pay(self, c):
        open_ = [t for t in self.tills if (t.staffed or self.level == 1) and t.money < t.room]
        till = min(open_, key=lambda t: t.busy) if open_ else None
        if not till or till.busy > self.now + 0.01:
            if not self.storms_out(c): self.at(till.busy if till else self.now + 5, self.pay, c)
            return
        enough = self.level - 1
        self.feel(c, c.gain + 0.05 * c.care[2][1] * (1 if c.decor >= enough else c.decor / enough or -1))
        self.feel(c, 0.1 * c.care[1][1] * (1 if self.now - c.start < 0.3 * c.patience else -1))
        self.feel(c, c.care[0][1] * (0.1 if not c.dirt else (1 - c.dirt) / 60 if c.dirt < 6 else -0.0375))
        bill = sum(math.ceil(self.cat.products[i]['retail'] * got) for i, _, got, _ in c.wants)
        lost = max(0, till.money + bill - till.room)
        till.money += bill - lost
        self.stats['sales'] += bill; self.stats['lost in full tills'] += lost; self.stats['paid'] += 1; self.stats['items'] += c.taken
        self.stats['goods'] += sum(self.cat.products[i]['Price'] * got for i, _, got, _ in c.wants)
        if all(w[2] >= w[1] for w in c.wants): self.lesson('SHOPPING_LIST')
        if c.mood >= 1: self.purse['VARO_POINTS'] += 1; self.stats['delighted'] += 1
        till.busy = self.now + 1.5 + max(2, c.taken / (self.level + self.ranks['Checkout']) + 1)
        self.leave(c, True)

    def lesson(self, tag): pass

    # ---- goods and employees ----

    def refill(self, s):
        if s.stock == s.room and self.now < s.tired: return True
        package = f"PACKAGES_BACKERY_{s.product['index']}" if s.product['group'] == BREAD and self.level > 3 else None
        price, left = (1, 0) if package else (s.product['Price'] * s.room - s.value(self.now), s.product['Price'] * s.stock - s.value(self.now))
        if self.purse[package or 'MONEY'] < price: return False
        self.purse[package or 'MONEY'] -= price
        self.stats['spoilt'] += left; self.stats['refills'] += 1
        s.fill(self.now)
        return True

    def work(self):
        """One round of planning: at most one refill and one clean-up."""
        free = next((i for i, t in enumerate(self.fillers) if t <= self.now), None)
        wanted = [s for s in self.shelves if s.stock < 0.65 * s.room or self.now >= s.tired] if free is not None else []
        if wanted and self.refill(self.rnd.choice(wanted)): self.fillers[free] = self.now + 4 + AISLE[self.level]
        free = next((i for i, t in enumerate(self.cleaners) if t <= self.now), None)
        if free is not None and self.dirt + self.piles:
            if self.dirt: self.dirt -= 1
            else: self.piles -= 1
            self.cleaners[free] = self.now + 5 + AISLE[self.level]
        if self.baker and self.now >= self.next_bread: self.next_bread = self.now + 30; self.purse[f'PACKAGES_BACKERY_{self.rnd.randint(1, 4)}'] += 1

    def assign(self):
        """Cashiers first, then a filler, a cleaner, a baker, one for the compactor, and fillers for the rest."""
        left = self.staff
        for t in self.tills: t.staffed = left > 0; left -= left > 0
        jobs = (['filler', 'cleaner'] + ['baker'] * (self.level > 3) + ['filler', 'compactor'] * (self.level > 2) + ['filler'] * 20)[:left]
        self.fillers, self.cleaners, self.baker = [self.now] * jobs.count('filler'), [self.now] * jobs.count('cleaner'), 'baker' in jobs

    def shelf_level(self, g):
        return 2 if self.level == 5 else 1 + self.better[g]

    def add_shelf(self, p):
        s = Shelf(p, self.cat.room(p, self.level, self.shelf_level(p['group'])))
        self.shelves.append(s); self.of[p['ID']].append(s); self.misses[p['ID']] = 0
        return self.refill(s)

    def enter_level(self, m):
        self.level, self.better = m, Counter()
        self.ranks = dict(Checkout=1, CartStation=1, Parking=1, StaffRoom=1, Supplier=1)
        for s in self.shelves: s.room = self.cat.room(s.product, m, 2 if m == 5 else 1); s.stock = min(s.stock, s.room)
        while len(self.tills) < min(3, m - 1): self.tills.append(Till(0))
        for t in self.tills: t.room, t.staffed, t.busy = self.cat.records[f'Checkout_m{m}_l1']['Capacity'], False, 0
        self.staff = max(self.staff + (m == 2), m - 1)
        self.empty_floor()

    def empty_floor(self):
        self.queue.clear(); self.leaving.clear()
        self.inside = self.carts_out = 0
        self.old = [self.old[0] + self.dirt, self.old[1] + self.piles]; self.dirt = self.piles = 0
        self.decor = [CROWD * self.level] * len(self.decor)
        self.next_customer = self.next_job = self.now

    def sellable(self, p):
        return p['Level'] < self.level or p['Level'] == self.level and p['supply'] <= self.ranks.get('Supplier', 1)


class Player(Market):
    """A market with somebody who taps, buys and goes home."""

    def __init__(self, cat, habits, seed=1):
        super().__init__(cat, seed)
        self.h, self.menus, self.done, self.log, self.diary = habits, 0.0, False, {}, []
        self.learnt, self.owns, self.wishing = set(), set(), True
        self.next_wish, self.next_quest, self.hire_at, self.visit_start = 20.0, 0.0, 1e12, 0.0
        self.sample, self.income, self.dry = (0.0, 0), defaultdict(lambda: [0.0, 0.0]), [0.0, 0.0]

    def hours(self):
        return (self.now * (1 + MENUS) + self.menus) / 3600

    def note(self, what):
        self.log.setdefault(what, self.hours())
        self.diary.append((self.hours(), self.level, what))

    def lesson(self, tag):
        """A step of the guided start; each pays once."""
        if tag not in self.learnt:
            self.learnt.add(tag)
            self.purse[self.cat.tutorial[tag]['Currency']] += self.cat.tutorial[tag]['Reward']

    def present(self, size):
        p = self.cat.presents[size - 1]
        options = candidates(p, self.level)
        drawn = set()
        while len(drawn) < size: drawn.add(self.rnd.choice(options))
        for c in drawn:
            key = {'MONEY': 'RewardAmountMoney', 'VARO_POINTS': 'RewardAmountVP', 'HAPPINESS': None}.get(c, 'RewardAmountPremium' if c in GOODS else 'RewardDefault')
            if key: self.purse[c] += p[key]

    def visit(self, hours_away):
        self.empty_floor()
        self.purse['MONEY'] += int(min(48, hours_away) * NIGHT_PAY[self.level - 1])
        self.visit_start, end = self.now, self.now + 60 * self.h['minutes']
        owl, event = self.now + 600, self.now + 510
        while self.now < end and not self.done:
            if self.wishing:
                if self.now >= owl: owl += 1200; self.present(1)
                if self.now >= event and self.level > 1: event += 750; self.event()
                if self.now >= self.next_quest and self.level > 1: self.quest()
            self.run(self.now + self.act())
            self.measure()

    def event(self):
        kind = self.rnd.randint(1, 8) if self.rnd.random() < self.h['wins'] else 0
        if kind == 2: self.purse['MONEY'] += 35 * max(1, len(self.shelves) // 4)
        elif kind == 7: self.purse['VARO_POINTS'] += 10 * (self.level + 1); self.purse['COINS'] += 1
        elif kind == 8: self.present(2)
        elif kind > 2: self.present(1)

    def quest(self):
        self.next_quest = self.now + 60 * self.rnd.uniform(*self.h['quest'])
        q = self.rnd.choice(self.cat.quests)
        if 'PresentSize' in q: self.present({'SMALL': 1, 'MEDIUM': 2, 'LARGE': 3}[q['PresentSize']])
        else: self.purse[self.rnd.choice(GOODS) if q['Currency'] == 'RND_PREMIUM' else q['Currency']] += q['Reward']

    def act(self):
        """The next tap; returns the seconds it takes."""
        h, now, money = self.h, self.now, self.purse['MONEY']
        if now >= self.hire_at: self.hire_at = 1e12; self.assign(); self.lesson('STAFF_JOB')
        if self.wishing and now >= self.next_wish:
            self.next_wish = now + h['every']
            if self.wish(): self.next_wish = now + h['every'] / 8; return 8
        for t in self.tills:
            if t.money >= h['till'] * t.room or t.money and (money < 100 or now < self.visit_start + 20):
                self.purse['MONEY'] += t.money; t.money = 0
                self.lesson('CASH_UP'); self.lesson('SLOT_MACHINE')
                return h['tap'] + h['pause']
        if h.get('refills', 1) or now < self.visit_start + 60:
            for s in self.shelves:
                if (s.stock <= 0 or now >= s.spoilt and h['fresh']) and self.refill(s): return h['tap'] + h['pause']
        if self.level > 3 and money > 2000 and self.wishing:
            hungry = next((s for s in self.shelves if s.product['group'] == BREAD and not s.stock and not self.baker), None)
            if hungry or 'BAKING_STATION' not in self.learnt:
                self.purse['MONEY'] -= BAKING; self.menus += 80
                self.purse[f"PACKAGES_BACKERY_{hungry.product['index'] if hungry else 1}"] += h['bakes']
                self.lesson('BAKING_STATION'); self.lesson('BAKING_FILL_UP')
                return 1
        if self.dirt + self.piles + sum(self.old) and (money < 100 or self.rnd.random() < h['cleans']): self.tidy(); return h['tap']
        if h['tops_up'] and self.shelves and len(self.fillers) < 2:
            s = min(self.shelves, key=lambda s: s.stock / s.room)
            if s.stock < 0.5 * s.room and self.refill(s): return 2.5 * h['tap']
        return 1 + h['pause']

    def tidy(self):
        if self.piles + self.old[1]:
            if self.piles: self.piles -= 1
            else: self.old[1] -= 1
            self.purse['MONEY'] += PILE
        else:
            if self.dirt: self.dirt -= 1
            else: self.old[0] -= 1
            if self.rnd.random() < 0.5: self.purse['MONEY'] += 10
            else: self.purse['VARO_POINTS'] += 1

    def measure(self):
        """Net sales a minute by level and shelves, and the longest time with neither goods nor the money for them."""
        if any(s.stock and self.now < s.spoilt for s in self.shelves) or self.purse['MONEY'] >= 250: self.dry[0] = self.now
        self.dry[1] = max(self.dry[1], self.now - self.dry[0])
        if self.now - self.sample[0] >= 60:
            net = self.stats['sales'] - self.stats['goods'] - self.stats['lost in full tills'] - self.stats['spoilt']
            cell = self.income[self.level, len(self.shelves) // 10 * 10 if self.level > 1 else len(self.shelves) // 3 * 3]
            cell[0] += (self.now - self.sample[0]) / 60; cell[1] += net - self.sample[1]
            self.sample = (self.now, net)

    # ---- spending ----

    def points_missing(self, costs):
        """Loyalty points still to be found for a price, after exchanging everything that is left over."""
        spare = self.purse['VARO_POINTS'] - costs.get('VARO_POINTS', 0) + 100 * self.purse['COINS'] + sum(POINTS * (self.purse[g] - costs.get(g, 0)) for g in GOODS)
        return max(0, -spare)

    def buy(self, costs, reserve=0):
        """Pays if possible. Missing points come from giving goods away, at four money a point."""
        missing = self.points_missing(costs)
        if self.purse['MONEY'] < costs.get('MONEY', 0) + 4 * missing + reserve: return False
        self.purse['MONEY'] -= costs.get('MONEY', 0) + 4 * missing
        self.purse['VARO_POINTS'] += missing - costs.get('VARO_POINTS', 0)
        self.stats['points from donations'] += missing; self.menus += missing / 6
        for g in GOODS: self.purse[g] -= costs.get(g, 0)
        for g in GOODS:
            if self.purse[g] < 0: self.purse['VARO_POINTS'] += POINTS * self.purse[g]; self.purse[g] = 0
        while self.purse['VARO_POINTS'] < 0:
            g = max(GOODS, key=lambda g: self.purse[g])
            if self.purse[g]: self.purse[g] -= 1; self.purse['VARO_POINTS'] += POINTS
            else: self.purse['COINS'] -= 1; self.purse['VARO_POINTS'] += 100
        return True

    def wishes(self):
        """What is worth buying now: name, costs, money to fill it, action."""
        cat, m, out = self.cat, self.level, []
        full = len(self.shelves) > 0.4 * math.prod(cat.markets[m]['Size'])
        for i, p in cat.products.items():
            have = len(self.of.get(i, ()))
            if not self.sellable(p) or p['group'] == CAMPAIGN and p['index'] > 1: continue
            if have and (full or self.misses[i] < 25 * have and not (self.h['wild'] and have < 2)): continue
            l = self.shelf_level(p['group'])
            fill = 0 if p['group'] == BREAD and m > 3 else cat.room(p, m, l) * p['Price']
            out.append((('more ' if have else '') + p['Name'], dict(MONEY=cat.shelf(p['group'], m, l)['Price']), fill, lambda p=p: self.new_shelf(p)))
        for g in {s.product['group'] for s in self.shelves} if m < 5 else ():
            l = self.shelf_level(g)
            if l < cat.best_shelf(g, m):
                out.append((f'better {GROUPS[g].lower()} {l + 1}', dict(MONEY=cat.shelf(g, m, l)['UpgradePrice']), 0, lambda g=g: self.upgrade_group(g)))
        for name, l in self.ranks.items():
            if l < cat.top(name, m, l):
                r = cat.records[f'{name}_m{m}_l{l}']
                costs = {'MONEY': r['UpgradePrice']}
                if name != 'Supplier' or 'SUPPLIER' in self.learnt: costs.update((q['Currency'], q['Amount']) for q in r.get('AdditionalUpgradeCosts', []))
                out.append((f'{name} {l + 1}', costs, 0, lambda name=name: self.upgrade(name)))
        for d in cat.decors:
            if part(d['ID'], 'm') <= m and d['ID'] not in self.owns and (m == 5 or self.purse['VARO_POINTS'] > d['Price'] + 100 * m):
                out.append((d['DecoType'].lower(), {d['Currency']: d['Price']}, 0, lambda d=d: (self.owns.add(d['ID']), self.decor.append(CROWD * m))))
        return out

    def wish(self):
        wishes, m = self.wishes(), self.level
        if m < 5 and self.ready():
            price = {q['Currency']: q['Amount'] for q in self.cat.markets[m]['UpgradePrice']}
            if self.buy(price):
                self.lesson('MARKET_UPGRADE'); self.enter_level(m + 1); self.note(f'level {m + 1}')
                self.hire_at = self.now + self.h['hires']
                return True
            wishes = [w for w in wishes if size(w) < 0.1 * price['MONEY']]
        if m == 5 and all(w[0].startswith('more') for w in wishes): self.note('everything'); self.done = True
        if not wishes or self.done: return False
        name, costs, fill, action = self.rnd.choice(wishes) if self.h['wild'] else min(wishes, key=lambda w: (size(w), w[0]))
        reserve = fill
        if not self.h['wild'] and len(self.shelves) > 1:
            reserve = max(fill, min(0.25 * sum(s.product['Price'] * s.room for s in self.shelves), 0.3 * self.purse['MONEY'] + 50))
        if 'MONEY' not in costs: reserve = 1e9 if self.points_missing(costs) else -1e9
        if not self.buy(costs, reserve): return False
        action()
        self.note(name)
        return True

    def ready(self):
        open_ = [g for g, m in self.cat.opens.items() if m <= self.level]
        return all(self.shelf_level(g) == self.cat.best_shelf(g, self.level) for g in open_) and all(l >= self.cat.top(name, self.level, l) for name, l in self.ranks.items())

    def new_shelf(self, p):
        self.add_shelf(p)
        self.lesson('SHELF'); self.lesson('CUSTOMER')
        if self.level > 1 and 'Product_g1_1' in self.of and 'Product_g1_2' in self.of: self.lesson('2_KINDS_FRUITS_AND_VEGGIES')

    def upgrade_group(self, g):
        self.better[g] += 1; self.lesson('SHELF_UPGRADE')
        for s in self.shelves:
            if s.product['group'] == g: s.room = self.cat.room(s.product, self.level, self.shelf_level(g))

    def upgrade(self, name):
        self.ranks[name] += 1
        if name == 'Checkout':
            for tag in ('CHECKOUT_UPGRADE', 'BARCODE_SCAN'): self.lesson(tag)
            for t in self.tills: t.room = self.cat.records[f'Checkout_m{self.level}_l2']['Capacity']
        elif name == 'StaffRoom': self.staff += 1; self.hire_at = min(self.hire_at, self.now + self.h['hires'])
        elif name == 'Supplier': self.lesson('SUPPLIER')


def size(wish):
    return wish[2] + sum(a * {'MONEY': 1, 'VARO_POINTS': 4}.get(c, 4 * POINTS) for c, a in wish[1].items())


def candidates(present, level):
    return [c for c in present['Rewards'] if not (c.startswith('PACKAGES') and level <= 3 or c == 'HAPPINESS' and level == 1)]


# ---- Whole careers, and small trials of one habit ----

def career(job):
    kind, seed = job
    g, day = Player(Catalogue(), HABITS[kind], seed), 0
    while not g.done and g.hours() < 70:
        for v in range(g.h['visits']): g.visit(0 if not g.now else 3 if v else 10)
        day += 1
        for name in MILESTONES:
            if name in g.log: g.log.setdefault('day of ' + name, day)
        if g.level > 1: g.present(1 if day < 5 else 2 if day < 10 else 3); g.purse['COINS'] += g.rnd.random() < g.h['wins']
    return kind, g.log, dict(g.income), g.stats, g.diary, g.dry[1] / 60


TRIALS = {                                                # level, employees, what the player leaves out
    'refilling empty shelves':   (1, 0, dict(refills=0, tops_up=False)),
    'emptying the till':         (1, 0, dict(till=9)),
    'replacing spoilt goods':    (2, 1, dict(fresh=False, tops_up=False), dict(tops_up=False)),
    'tidying up':                (3, 2, dict(cleans=0)),
    'employees who refill':      (3, 2, dict(tops_up=False, pause=20), dict(tops_up=False, pause=20, staff=4)),
    'decorations':               (2, 3, dict(decor=0)),
    'serving, not angering (1)': (1, 0, dict(till=9, sulk=True)),
    'serving, not angering (2)': (2, 0, dict(sulk=True), dict(staff=1)),
    'serving, not angering (4)': (4, 0, dict(sulk=True), dict(staff=5))}


def trial(job):
    """Worth a minute (money, and points at four) of a settled market with and without one habit."""
    level, staff, bad, good = (*TRIALS[job], {})[:4]
    worth = []
    for change in (good, bad):
        total = 0
        for seed in (1, 2, 3):
            g = Player(Catalogue(), {**HABITS['active'], **change}, seed)
            g.wishing, g.purse['MONEY'] = False, 100000
            if level > 1: g.enter_level(level)
            for p in g.cat.products.values():
                if g.sellable(p) and (p['group'] != CAMPAIGN or p['index'] == 1): g.add_shelf(p)
            for i in (1, 2, 3, 4): g.purse[f'PACKAGES_BACKERY_{i}'] = 1000
            g.decor, g.staff = [0] * change.get('decor', 5), change.get('staff', staff)
            g.assign()
            start = g.purse['MONEY'] + 4 * g.purse['VARO_POINTS']
            for _ in range(8):
                if change.get('sulk'):
                    for t in g.tills: t.money = t.room
                g.visit_start = -1e9 if change.get('sulk') else 0
                g.visit(0)
            total += (g.purse['MONEY'] + 4 * g.purse['VARO_POINTS'] - start) / (g.now / 60)
        worth.append(total / 3)
    return job, *worth



def ruin(level):
    """
    Minutes of play until goods stand on a shelf again in a market without money, points and goods, nothing sold and no night between: in
    19 of 20 cases.
    """
    waits = []
    for seed in range(20):
        g = Player(Catalogue(), HABITS['active'], seed)
        g.next_wish, g.purse = 1e12, Counter()
        if level > 1: g.enter_level(level)
        for p in g.cat.products.values():
            if g.sellable(p) and (level > 1 or p['index'] == 1 and p['group'] == FRUIT): g.add_shelf(p)
        g.assign()
        for _ in range(4): g.visit(0)
        waits.append(g.dry[1] / 60)
    return sorted(waits)[-2]


# ---- Checks ----

def check_lists(cat):
    """Everything that must hold without playing: (what, holds)."""
    P, R, levels = cat.products, cat.records, range(1, 6)
    lists = {f.stem: load(f.stem) for f in DATA.glob('*.json')}
    data = lists['LevelData'][0]

    ids = [r['ID'] for name, records in lists.items() if name != 'DemoMarkets' for r in records if 'ID' in r]
    yield 'every ID is used once', len(ids) == len(set(ids))

    # Products and the supplier
    of = {g: sorted((p for p in P.values() if p['group'] == g), key=lambda p: p['index']) for g in range(1, 17)}
    opening = {g: [(p['Level'], p['supply']) for p in ps] for g, ps in of.items()}
    yield 'products of a group are numbered from 1 and unlock in that order', all(
        [p['index'] for p in ps] == list(range(1, len(ps) + 1)) and opening[g] == sorted(opening[g]) for g, ps in of.items())
    listed = Counter((part(s['ID'], 'm'), i) for s in lists['Suppliers'] for i in s['NewProducts'])
    yield 'the supplier lists each product of its level once', listed == Counter((p['Level'], i) for i, p in P.items() if p['Level'] > 1)
    yield 'four baked goods, two or more before the oven comes', len(of[BREAD]) == 4 and of[BREAD][1]['Level'] < data['marketLevelBakingStation']
    yield 'five campaign goods, all at once', opening[CAMPAIGN] == [(data['marketLevelCampaign'], 1)] * 5
    yield 'two kinds of fruit can be sold before the supplier comes', of[FRUIT][1]['Level'] == 1
    yield 'every price in the shop is whole money', all(p['retail'] == int(p['retail']) for p in P.values())

    # Furniture
    ladder = [(m, l) for m in levels for l in (1, 2)]
    steps = lambda g: [(m, l) for m in levels if m >= cat.opens[g] for l in range(1, cat.best_shelf(g, m) + 1)]
    room = lambda p: [cat.room(p, m, l) for m, l in steps(p['group'])]
    tills = [R[f'Checkout_m{m}_l{l}']['Capacity'] for m, l in ladder]
    yield 'a shelf for each group, level and upgrade; no shelf or till ever gets smaller', all(
        capacities == sorted(capacities) and capacities[0] > 0 for capacities in [tills, *map(room, P.values())])
    first = {'CartStation': 2, 'Parking': 2, 'StaffRoom': 2, 'Supplier': 2, 'BakingStation': 4}
    yield 'every station has a record for each of its levels', all(
        f'{name}_m{m}_l{l}' in R for name in first for m in levels if m >= first[name] for l in range(1, cat.top(name, m, 1) + 1))
    bills = [['MONEY'] + [q['Currency'] for q in r.get('AdditionalUpgradeCosts', [])] for r in R.values()]
    bills += [[q['Currency'] for q in m['UpgradePrice']] for m in cat.markets.values()]
    yield 'no price names a currency twice or one the panels cannot show', all(
        len(b) == len(set(b)) and set(b) <= {'MONEY', 'VARO_POINTS', *GOODS} for b in bills)
    prices = [[cat.shelf(g, m, l)['Price'] for m, l in steps(g)] for g in of]
    yield 'no shelf ever sells for more than it once cost', all(later / 2 <= price for row in prices for i, price in enumerate(row) for later in row[i:])
    carts = {c['ID']: c for c in lists['Carts']}
    yield 'bags at level 1, then bigger carts with each step', {carts[f'Cart_m1_l{l}_s0']['Type'] for l in (1, 2)} == {'BAG'} and all(
        carts[f'Cart_m{m}_l1_s{s}']['Capacity'] < carts[f'Cart_m{m}_l2_s{s}']['Capacity'] for m in levels[1:] for s in (1, 2))
    sizes = [m['Size'] for m in lists['Markets']]
    yield 'floors never shrink and hold tills and ovens', min(sizes[0]) > 4 and min(sizes[3]) > 6 and all(
        a[0] <= b[0] and a[1] <= b[1] for a, b in zip(sizes, sizes[1:]))
    yield 'the view can move', all(m['Boundaries'][0] > -4.6 for m in lists['Markets'])
    yield 'the compactor holds whole packs', all(c['Capacity'] % 25 == 0 for c in lists['Compactors'])

    # People
    people = lists['Customers']
    yield '28 customers in pairs', [c['ID'] for c in people] == [f'Customer_g{g}_{sex}' for g in range(1, 15) for sex in ('male', 'female')]
    yield 'skins and hair for everybody', all(len(c['Colors'][0]) >= 7 and len(c['Colors'][1]) >= 6 for c in people + lists['Staffs'])
    comes = {c['ID']: PEOPLE[part(c['ID'], 'g') - 1][0] for c in people}
    yield 'everybody likes something on the first day', all(any(P[i]['Level'] <= comes[c['ID']] for i in c['ShoppingList']) for c in people)
    yield 'every product has a buyer at its level', all(
        p['group'] == CAMPAIGN or any(comes[c['ID']] <= p['Level'] and i in c['ShoppingList'] for c in people) for i, p in P.items())

    # Rewards
    yield 'presents can be drawn at every level', all(len(set(candidates(p, m))) >= size for size, p in enumerate(lists['Presents'], 1) for m in levels)
    steps = defaultdict(list)
    for t in lists['Trophies']: steps[t['Tag']].append(t['Trigger'])
    yield '27 trophies with three rising steps', len(steps) == 27 and all(len(v) == 3 and v == sorted(set(v)) for v in steps.values())
    conditions = [d['Condition'] for d in lists['Decors'] if d['Condition'] != 'NONE']
    yield 'a trophy unlocks one decoration at most', len(conditions) == len(set(conditions)) and set(conditions) <= set(steps)
    kinds = {q['Tag'] for q in cat.quests}
    yield '10 decorations, 10 kinds of rubbish, 20 kinds of quest', (len(lists['Decors']), len(lists['Rubbish']), len(kinds)) == (10, 10, 20)
    lessons = [q['ResId'] for q in lists['TutorialQuests']]
    yield '14 lessons, and the prize machine before anything that must be saved for', sorted(lessons) == [*range(17, 28), 43, 44, 45] and lessons.index(23) < lessons.index(21)
    packs = lists['Match3']
    yield 'match-3 packs: five goods each', all(len(set(p['Data'])) == 5 for p in packs)

    # Loopholes and rescue
    rates, names = lists['ExchangeScriptable'][0], ('Boni', 'Points', 'Coin')
    rate = {(x, y): rates[f'{x}{y}Cr'][1] / rates[f'{x}{y}Cr'][0] for x in names for y in names if f'{x}{y}Cr' in rates}
    rounds = [rate[x, y] * rate.get((y, z), 0) * rate.get((z, x), 0) for x, y in rate for z in names] + [rate[x, y] * rate[y, x] for x, y in rate]
    yield 'no round of exchanges gains', max(rounds) <= 1
    booster = {r['Type']: r['Price']['Amount'] for r in lists['Booster']}
    full = sum(cat.room(p, 5, 2) * p['Price'] for p in P.values() if p['group'] != CAMPAIGN or p['index'] == 1)
    yield f"giving a full market away ({full / 4:.0f} points) does not pay for refilling it by booster ({booster['FILL_UP']})", booster['FILL_UP'] >= full / 4
    yield 'the happiness booster costs more points than its smiles can bring', booster['HAPPINESS'] > CROWD * 5
    yield 'a baking game pays with three good loaves', 3 * min(cat.room(p, 4, 1) * p['Price'] for p in of[BREAD]) > BAKING
    start = {g: cat.shelf(g, 1, 1)['Price'] for g in of if cat.opens[g] == 1}
    goods = min(cat.room(p, 1, 1) * p['Price'] for p in of[FRUIT] if p['Level'] == 1)
    yield 'the first money buys and fills a fruit shelf, and no other shelf', start[FRUIT] + goods <= cat.seed < min(price for g, price in start.items() if g != FRUIT)
    owl = lists['Presents'][0]
    yield 'who has nothing at level 1 gets a filled shelf from the owl', set(candidates(owl, 1)) == {'MONEY'} and owl['RewardAmountMoney'] >= start[FRUIT] + goods
    yield 'and the goods for an empty one after a night', 10 * NIGHT_PAY[0] >= goods


def check_play(runs, trials, ruins):
    """What must hold in play: (what, holds)."""
    goals = {'level 2': (0.33, 0.5), 'level 3': (1.75, 2.5), 'level 4': (5.5, 7), 'level 5': (11.5, 14), 'everything': (25, 32)}
    for name, (low, high) in goals.items():
        times = [log.get(name, 99) for kind, log, *_ in runs if kind == 'active']
        yield f'active players reach {name} after {low} to {high} hours', all(low <= t <= high for t in times)
    yield 'careless players get there too, in at most twice the time', all(log.get('everything', 99) < 88 for _, log, *_ in runs)
    yield 'nobody is ever without goods and money for ten minutes', max(dry for *_, dry in runs) < 10
    yield f'a ruined market sells again after {max(ruins):.0f} minutes of play at the latest', max(ruins) <= 45
    news = [[0, *(t for t, _, _ in diary if t < 0.5), 0.5] for kind, _, _, _, diary, _ in runs if kind == 'active']
    yield 'the first shelf within two minutes', all(n[1] <= 2 / 60 for n in news)
    yield 'something new every eight minutes in the first half hour', all(b - a <= 8 / 60 for n in news for a, b in zip(n, n[1:]))
    for level, mean in {1: 2.5, 2: 2.5, 3: 3, 4: 3.5}.items():
        bought = [[60 * t for t, at, _ in diary if at == level] for kind, _, _, _, diary, _ in runs if kind == 'active']
        waits = [[b - a for a, b in zip(t, t[1:])] for t in bought]
        yield f'at level {level} a purchase every {mean} minutes, and never 10 without', all(sum(w) <= mean * len(w) and max(w) < 10 for w in waits)
    yield 'cart stations do not run empty', all(stats['no cart'] < 0.01 * stats['customers'] for _, _, _, stats, _, _ in runs)
    for name, bad, good in trials: yield f'{name} pays ({bad:.0f} without, {good:.0f} with)', good >= 1.08 * bad


def main():
    cat = Catalogue()
    with ProcessPoolExecutor() as pool:
        runs = list(pool.map(career, [(k, seed) for k in HABITS for seed in (1, 2, 3)]))
        trials = [(name, bad, good) for name, good, bad in pool.map(trial, TRIALS)]
        ruins = list(pool.map(ruin, range(1, 6)))
    print('Hours of play (days) to      ' + ''.join(f'{m:>16}' for m in MILESTONES))
    for kind in HABITS:
        logs = [log for k, log, *_ in runs if k == kind]
        mean = lambda what: sum(log.get(what, math.nan) for log in logs) / len(logs)
        print(f'  {kind:<27}' + ''.join(f"{mean(m):>10.1f} ({mean('day of ' + m):>3.0f})" for m in MILESTONES))
    print('Money a minute, after goods, of active players (level, shelves from)')
    cells = defaultdict(lambda: [0.0, 0.0])
    for kind, _, income, *_ in runs:
        for key, (minutes, money) in income.items() if kind == 'active' else (): cells[key][0] += minutes; cells[key][1] += money
    print('  ' + '   '.join(f'{m}/{n}: {v[1] / v[0]:.0f}' for (m, n), v in sorted(cells.items()) if v[0] > 20))
    if '--diary' in sys.argv:
        for hours, level, what in runs[0][4]: print(f'  {hours:6.2f} h  level {level}  {what}')
    failed = 0
    for what, holds in [*check_lists(cat), *check_play(runs, trials, ruins)]:
        failed += not holds
        print('ok    ' if holds else 'FAILED', what)
    return 1 if failed else 0


if __name__ == '__main__':
    sys.exit(main())
