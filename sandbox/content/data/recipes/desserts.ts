/**
 * Holds the dessert recipes as one text in blocks: a line of facts, an introduction, the
 * ingredients, then the steps. The times need reading with care: they are preparation plus
 * cooking, so the crumble's 15 + 40 makes 55 minutes, and long waits are left out, as with the 2
 * hours of chilling for the peanut butter bars at 15 + 0. Being a template literal, the text can't
 * contain a backtick, or a dollar sign followed by an opening brace, without escaping. It starts
 * and ends with a line break.
 */
export const desserts = `
Apple Crumble 🥧 | 15 + 40 min | serves 6 | 380 kcal | vegetarian | option Apple Pie
Serve it warm. Ice cream is not optional.
6 apples [Granny Smith Apples]; 1 cup flour [All-Purpose Flour]; ½ cup butter [Unsalted Butter]; ½ cup brown sugar [Brown Sugar]; 1 tsp cinnamon [Cinnamon]; Vanilla ice cream [Vanilla Ice Cream]
Heat the oven to 375 °F. Slice the apples into a dish and dust them with cinnamon.
Rub flour, butter, and sugar between your fingers until you have crumbs.
Scatter them over the apples and bake for 40 minutes.
Wait for 10 minutes, then add the ice cream.

Brown Butter Chocolate Chip Cookies 🍪 | 20 + 12 min | serves 24 | 160 kcal | vegetarian
Brown the butter once and you will never go back.
1 cup butter [Unsalted Butter]; 1 cup brown sugar [Brown Sugar]; 2 eggs [Large Eggs]; 2¼ cups flour [All-Purpose Flour]; 2 cups chocolate chips [Semi-Sweet Chocolate Chips]; Sea salt [Sea Salt]
Melt the butter and keep going until it smells of nuts. Let it cool a little.
Stir in the sugar, then the eggs, then the flour, and last the chocolate.
Chill the dough for an hour, if you can.
Bake spoonfuls at 350 °F for 12 minutes. They look underdone. They aren't.
Sprinkle a few grains of salt on each.

Banana Bread 🍞 | 10 + 55 min | serves 10 | 240 kcal | vegetarian
The blacker the bananas, the better.
3 ripe bananas [Bananas]; 1½ cups flour [All-Purpose Flour]; ¾ cup sugar [Granulated Sugar]; ⅓ cup butter [Unsalted Butter]; 1 egg [Large Eggs]; 1 tsp vanilla [Vanilla Extract]
Heat the oven to 350 °F and butter a loaf pan.
Mash the bananas and stir in the melted butter, sugar, egg, and vanilla.
Fold in the flour with a teaspoon of baking soda. Stop as soon as it disappears.
Bake for 55 minutes. A toothpick comes out clean.

Strawberry Shortcake 🍰 | 25 + 15 min | serves 6 | 410 kcal | vegetarian
A biscuit, a cloud, and the best week of June.
2 lb strawberries [Strawberries]; 2 cups flour [All-Purpose Flour]; ½ cup butter [Unsalted Butter]; 16 oz heavy cream [Heavy Cream]; ¼ cup sugar [Granulated Sugar]
Slice the strawberries and leave them with half of the sugar.
Rub the butter into the flour with a tablespoon of baking powder, and add ¾ cup of cream. Cut out 6 rounds.
Bake them at 425 °F for 14 minutes.
Whip the rest of the cream with the rest of the sugar. Split the biscuits and fill them.

Chocolate Mug Cake 🧁 | 3 + 2 min | serves 1 | 430 kcal | vegetarian
For one person, at ten at night.
3 tbsp flour [All-Purpose Flour]; 2 tbsp sugar [Granulated Sugar]; 3 tbsp chocolate chips [Semi-Sweet Chocolate Chips]; 3 tbsp whole milk [Whole Milk]; 1 tbsp canola oil [Canola Oil]
Melt half of the chocolate with the milk in a large mug.
Stir in the oil, the sugar, the flour, and a pinch of baking powder.
Push the other chips into the middle. Microwave for 70 seconds.

Lemon Bars 🍮 | 20 + 45 min | serves 16 | 210 kcal | vegetarian
Sharp, sweet, and gone by three.
4 lemons [Lemons]; 4 eggs [Large Eggs]; 1½ cups sugar [Granulated Sugar]; 2 cups flour [All-Purpose Flour]; 1 cup butter [Unsalted Butter]; Powdered sugar [Powdered Sugar]
Heat the oven to 350 °F. Press flour, butter, and ¼ cup of the sugar into a lined pan and bake for 20 minutes.
Whisk the eggs with the rest of the sugar, the juice of the lemons, and a spoonful of flour.
Pour it onto the hot crust and bake for 22 minutes.
Cool completely, dust, and cut.

No-Bake Peanut Butter Bars 🍫 | 15 + 0 min | serves 12 | 290 kcal | vegetarian
The oven has the day off.
1½ cups peanut butter [Creamy Peanut Butter]; 2 cups oats [Old-Fashioned Oats]; ⅓ cup honey [Wildflower Honey]; 1 cup chocolate chips [Milk Chocolate Chips]
Stir peanut butter, oats, and honey together and press them into a lined pan.
Melt the chocolate and spread it on top.
Chill for 2 hours and cut.

Blueberry Cobbler 🥧 | 15 + 45 min | serves 8 | 320 kcal | vegetarian
Do not stir. It turns itself over in the oven.
18 oz blueberries [Blueberries]; 1 cup flour [All-Purpose Flour]; 1 cup sugar [Granulated Sugar]; 1 cup whole milk [Whole Milk]; ½ cup butter [Unsalted Butter]
Heat the oven to 350 °F and melt the butter in a baking dish.
Whisk flour, sugar, milk, and a tablespoon of baking powder, and pour it over the butter.
Scatter the blueberries on top and bake for 45 minutes.
`;
